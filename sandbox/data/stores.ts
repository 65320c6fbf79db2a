/*
 * Describes the sandbox stores as a table of seeds. Each seed gives the address and delivery area
 * in a compact form, and `overrides` holds the fields of the store record in which a store
 * differs.
 */
import type { Store } from '../../app/shared/records/store';

/** Default store of guests. Sells nearly all products. */
export const HOME_STORE = 312;

/**
 * Latitude comes before longitude, the reverse of `Position` in places.ts. Both are numbers, so
 * the compiler does not notice a swap.
 */
type Place = [address1: string, city: string, postal_code: string, latitude: number, longitude: number];

interface StoreSeed {
  id: number;
  name: string;
  place: Place;
  /** Prefixes. Empty: no delivery. */
  deliveryPostalCodes: string[];
  /**
   * Opening and closing time as HH:mm:ss. Only stores 118 and 702 set their own.
   */
  hours?: [start: string, end: string];
  overrides?: Partial<Store>;
}

/**
 * Keyed by the kind of order. Delivery leaves out cash, credit and debit, which pickup accepts.
 */
const allPaymentTypes: Store['payment_types'] = {
  pickup: ['auth_capture', 'paypal', 'house_account', 'cash', 'credit', 'debit'],
  delivery: ['auth_capture', 'paypal', 'house_account'],
  catering_pickup: ['auth_capture', 'cash'],
};

/**
 * One of the ids must equal `HOME_STORE`. Delivery areas may overlap: 27705 starts with '2770' of
 * store 205 and also with the wide '2' of store 312.
 */
export const storeSeeds: StoreSeed[] = [
  {
    id: 312,
    name: 'Dunmore Chapel Hill',
    place: ['1740 Fordham Boulevard', 'Chapel Hill', '27514', 35.9302, -79.0275],
    deliveryPostalCodes: ['2751', '2759', '1', '2', '3'],
  },
  {
    id: 205,
    name: 'Dunmore Ninth Street',
    place: ['737 Ninth Street', 'Durham', '27705', 36.0086, -78.9225],
    deliveryPostalCodes: ['2770', '2771'],
    overrides: { has_catering: true, show_catering: true, payment_types: allPaymentTypes },
  },
  {
    id: 118,
    name: 'Dunmore Cameron Village',
    place: ['2035 Cameron Street', 'Raleigh', '27605', 35.7913, -78.6611],
    deliveryPostalCodes: ['2760', '2761'],
    hours: ['07:00:00', '23:00:00'],
    overrides: { has_catering: true, show_catering: true, store_banner: { key: 'express', name: 'Dunmore Express' } },
  },
  {
    id: 431,
    name: 'Dunmore Waverly Place',
    place: ['316 Colonades Way', 'Cary', '27518', 35.7368, -78.7816],
    deliveryPostalCodes: [],
  },
  {
    id: 527,
    name: 'Dunmore Friendly Center',
    place: ['3110 Kathleen Avenue', 'Greensboro', '27408', 36.0907, -79.8333],
    deliveryPostalCodes: ['274'],
    overrides: { has_pickup: false, show_pickup: false },
  },
  {
    id: 644,
    name: 'Dunmore Park Road',
    place: ['4121 Park Road', 'Charlotte', '28209', 35.1747, -80.8508],
    deliveryPostalCodes: ['282', '281'],
    overrides: { has_catering: true, show_catering: true },
  },
  {
    id: 702,
    name: 'Dunmore Biltmore',
    place: ['10 Hendersonville Road', 'Asheville', '28803', 35.5668, -82.5444],
    deliveryPostalCodes: ['288'],
    hours: ['09:00:00', '20:00:00'],
    overrides: { ebt_enabled_in_state: false },
  },
];
