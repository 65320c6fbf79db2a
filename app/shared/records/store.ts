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
  /** A position of 0 counts as unknown. */
  location: { latitude: number | string; longitude: number | string };
  /** What the store can do… */
  has_pickup: boolean;
  has_delivery: boolean;
  has_catering?: boolean;
  /** …and what it offers at the moment. */
  show_pickup: boolean;
  show_delivery: boolean;
  show_catering?: boolean;
  show_ecommerce?: boolean;
  is_b2b?: boolean;
  last_purchased?: string | null;
  store_banner?: { key: string; name: string };
  banner?: string;
  /** How far away it is from the place that the shopper searched for, as text. */
  distance?: string;
  associated_stores?: AssociatedStore[];
  ebt_enabled_in_state?: boolean;
  tipping_pickup?: boolean;
  tipping_delivery?: boolean;
  tipping_catering?: boolean;
  amenities?: string[];
  /** How orders can be paid, by how they are fulfilled. */
  payment_types?: Partial<Record<'pickup' | 'delivery' | 'instore' | 'catering_pickup', PaymentType[]>>;
}

export interface AssociatedStore {
  id: number;
  store_banner: { key: string; name?: string };
  address?: StoreAddress;
  location?: Store['location'];
  has_pickup: boolean;
  has_delivery: boolean;
}

export interface Timeslot {
  id: number;
  /** Tells slots apart where it is given, else `id` does. */
  ext_id?: string;
  /** Local times, "08:00:00". */
  from_time: string;
  to_time: string;
  /** Nothing for an ordinary window. */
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
  delivery_fee: string;
  shop_fee: string;
  day_of_week?: number | string;
}

export interface TimeslotEntry {
  /** "2024-03-05" */
  fulfillment_date: string;
  timeslot: Timeslot;
}

/** The timeslot held for the cart. */
export interface Reservation extends TimeslotEntry {
  id: number;
  /** UTC, "2024-03-05T14:30:00" */
  expiration: string;
  full_auth_will_defer?: boolean;
}
