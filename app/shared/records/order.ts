import type { CartItem, OrderUnderChange } from './cart';
import type { Id } from './common';
import type { Timeslot } from './store';

export interface Order extends OrderUnderChange {
  /** "order" was placed online, "purchase" is a receipt of the store. */
  type?: 'order' | 'purchase';
  status?: string;
  order_items: CartItem[];
  store?: { id: Id; name?: string };
  can_add_items?: boolean;
  fulfillment_date?: string;
  timeslot?: Timeslot;
  [field: string]: unknown;
}
