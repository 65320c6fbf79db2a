/*
 * Types the store, timeslot and reservation records that the storefront exchanges; they exist at
 * compile time alone, so nothing checks a response against them. A timeslot holds just times of
 * day, and an entry adds the calendar date that turns them into a moment. A reservation extends
 * such an entry with its own id and an expiry in UTC, while the slot times are local, so the two
 * can't be compared without conversion.
 */
import type { Id } from './common';
import type { PaymentType } from './payment';

export interface StoreAddress {
  address1: string;
  address2?: string | null;
  address3?: string | null;
  city: string;
  province: string;
  postal_code: string;
  country?: string;
}

/**
 * Keys of `store_hours`, which is partial, so a lookup by day can give undefined.
 */
export type Weekday = 'monday' | 'tuesday' | 'wednesday' | 'thursday' | 'friday' | 'saturday' | 'sunday';

export interface Store {
  id: number;
  ext_id: Id;
  href: string;
  name: string;
  phone_number: string;
  external_url?: string | null;
  /** Local times, "08:00:00". */
  store_hours?: Partial<Record<Weekday, { start: string; end: string }>>;
  address: StoreAddress;
  /** 0 means unknown. */
  location: { latitude: number | string; longitude: number | string };
  /** Capabilities of the store. */
  has_pickup: boolean;
  has_delivery: boolean;
  has_catering?: boolean;
  /** Currently offered services. */
  show_pickup: boolean;
  show_delivery: boolean;
  show_catering?: boolean;
  show_ecommerce?: boolean;
  is_b2b?: boolean;
  last_purchased?: string | null;
  store_banner?: { key: string; name: string };
  banner?: string;
  /** Distance from the searched location, as text. */
  distance?: string;
  associated_stores?: AssociatedStore[];
  ebt_enabled_in_state?: boolean;
  tipping_pickup?: boolean;
  tipping_delivery?: boolean;
  tipping_catering?: boolean;
  amenities?: string[];
  /** Payment types by fulfillment. */
  payment_types?: Partial<Record<'pickup' | 'delivery' | 'instore' | 'catering_pickup', PaymentType[]>>;
}

/**
 * Reduced record inside a store. Unlike in `Store`, address and location can be absent, and there
 * are no `show_` flags.
 */
export interface AssociatedStore {
  id: number;
  store_banner: { key: string; name?: string };
  address?: StoreAddress;
  /**
   * Coordinates may be strings. The string "0" is truthy, so convert before testing for the
   * unknown value 0.
   */
  location?: Store['location'];
  has_pickup: boolean;
  has_delivery: boolean;
}

export interface Timeslot {
  id: number;
  /** Unique key of the slot; if absent, use `id`. */
  ext_id?: string;
  /** Local times, "08:00:00". */
  from_time: string;
  to_time: string;
  /** `null` for regular timeslots. */
  polytype: 'asap' | 'immediate' | null;
  within_hours: number | null;
  label: string | null;
  source: 'tl_timeslot' | 'internal';
  fulfillment_type: 'pickup' | 'delivery';
  unavailable: boolean;
  unavailability_reasons: string[];
  during_blackout: boolean;
  allow_alcohol?: boolean | null;
  is_free: boolean;
  /**
   * Fees are text: adding "5" and "1" gives "51", so convert them before calculating.
   */
  delivery_fee: string;
  shop_fee: string;
  day_of_week?: number | string;
}

export interface TimeslotEntry {
  /** "2024-03-05" */
  fulfillment_date: string;
  timeslot: Timeslot;
}

/** Timeslot reserved for the cart. */
export interface Reservation extends TimeslotEntry {
  id: number;
  /** UTC, "2024-03-05T14:30:00" */
  expiration: string;
  full_auth_will_defer?: boolean;
}
