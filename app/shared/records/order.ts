import type { CartItem, EditedOrder } from './cart';
import type { Id, ListReply } from './common';
import type { Decimal } from './money';
import type { OfferProgress } from './offer';
import type { Store, Timeslot } from './store';
import type { UserAddress } from './user';

export type OrderStatus =
  | 'new'
  | 'authapproved'
  | 'autherror'
  | 'authrequest'
  | 'inprogress'
  | 'loaded'
  | 'unassigned'
  | 'done'
  | 'shipped'
  | 'cancelled';

export interface OrderItem extends CartItem {
  ext_id?: string;
  /** Unique within the order. */
  line_number?: string;
  lineNumber?: string;
  /** Picked quantity. */
  actual_quantity?: number;
  sub_total?: Decimal;
  status?: 'original' | 'picked' | 'added' | 'removed' | 'add_on';
  uom?: string;
  customer_comment?: string;
  ext_data?: Record<string, unknown>;
  /** Substitute. */
  child_order_item?: OrderItem;
}

/** Fees are in `fees` or next to the totals, by name: "delivery_fee", "bags_fee". */
export interface OrderTotals {
  pre_discount_product_total: Decimal;
  product_total: Decimal;
  credit_total: Decimal;
  offer_total: Decimal;
  refund_total?: Decimal;
  tip_total: Decimal;
  subscription_total: Decimal;
  tax_total: Decimal;
  total: Decimal;
  fees?: Record<string, Decimal>;
  reward_discounts?: Record<string, Decimal>;
  pickup_fee?: Decimal;
  delivery_fee?: Decimal;
}

export interface Order extends Omit<EditedOrder, 'fulfillment_type'> {
  /** "order": placed online; "purchase": receipt of a store. */
  type?: 'order' | 'purchase';
  status?: OrderStatus;
  fulfillment_type: 'pickup' | 'delivery' | 'catering_pickup';
  customer_first_order?: boolean;
  /** Local times, "2024-03-05T00:00:00". */
  fulfillment_date?: string;
  timestamp?: string;
  timeslot?: Timeslot;
  store?: Store;
  order_items: OrderItem[];
  /** Items requested after the order was placed. */
  additional_order_items?: OrderItem[];
  estimated_totals?: OrderTotals;
  final_totals?: OrderTotals;
  offer_progress?: OfferProgress[];
  billing_address?: UserAddress;
  customer_comment?: string | null;
  /** Messages of the store and of the retailer. */
  store_order_message?: string | null;
  global_order_message?: string | null;
  can_cancel?: boolean;
  can_update?: boolean;
  can_add_items?: boolean;
  /** Set if the order page is hosted by Trellisco. */
  tl_order_redirect_id?: string;
  order_reference?: string;
  /** Only set for groups of Trellisco orders. */
  items?: { tl_order_redirect_id: string }[];
}

/** Contact person of an order. */
export type OrderContact = Pick<UserAddress, 'first_name' | 'last_name' | 'phone_number'>;

/** Fields of an order in lists. */
export type OrderListItem = Pick<
  Order,
  | 'id'
  | 'type'
  | 'status'
  | 'fulfillment_type'
  | 'fulfillment_date'
  | 'timestamp'
  | 'estimated_totals'
  | 'final_totals'
  | 'ext_data'
  | 'tl_order_redirect_id'
  | 'order_reference'
>;

/** Page of the order history. */
export interface OrdersReply extends ListReply<OrderListItem> {
  /** Cursor of the next page. */
  _meta?: { has_next_page: boolean; end_cursor: string };
}

/** Receipt of a store. */
export interface Purchase {
  id: Id;
  timestamp: string;
  source?: 'online' | 'in-store';
  status?: string;
  store: { name: string };
  final_totals: Partial<OrderTotals> & { total: Decimal };
  items: OrderItem[];
}

/** Fields of a receipt in lists. */
export type PurchaseListItem = Omit<Purchase, 'store' | 'items'>;
