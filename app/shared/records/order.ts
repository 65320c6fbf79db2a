import type { OrderType } from '../../shell/bus/constants';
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
  /** Tells the lines of an order apart. */
  line_number?: string;
  lineNumber?: string;
  /** What was really packed. */
  actual_quantity?: number;
  sub_total?: Decimal;
  status?: 'original' | 'picked' | 'added' | 'removed' | 'add_on';
  uom?: string;
  customer_comment?: string;
  ext_data?: Record<string, unknown>;
  /** What came in its place. */
  child_order_item?: OrderItem;
}

/** Fees stand under `fees` or beside the totals, by name: "delivery_fee", "bags_fee". */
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
  /** "order" was placed online, "purchase" is a receipt of the store. */
  type?: OrderType;
  status?: OrderStatus;
  fulfillment_type: 'pickup' | 'delivery' | 'catering_pickup';
  customer_first_order?: boolean;
  /** Local times, "2024-03-05T00:00:00". */
  fulfillment_date?: string;
  timestamp?: string;
  timeslot?: Timeslot;
  store?: Store;
  order_items: OrderItem[];
  /** Asked for after the order was placed. */
  additional_order_items?: OrderItem[];
  estimated_totals?: OrderTotals;
  final_totals?: OrderTotals;
  offer_progress?: OfferProgress[];
  billing_address?: UserAddress;
  customer_comment?: string | null;
  /** Of the store, and of the retailer. */
  store_order_message?: string | null;
  global_order_message?: string | null;
  can_cancel?: boolean;
  can_update?: boolean;
  can_add_items?: boolean;
  /** With one the order's page is the maker's. */
  tl_order_redirect_id?: string;
  order_reference?: string;
  /** Only a group of the maker's orders has them. */
  items?: { tl_order_redirect_id: string }[];
}

/** Who is reached about an order. */
export type OrderContact = Pick<UserAddress, 'first_name' | 'last_name' | 'phone_number'>;

/** What lists of orders hold of each. */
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

/** A page of the order history. */
export interface OrdersReply extends ListReply<OrderListItem> {
  /** The cursor leads to the next page. */
  _meta?: { has_next_page: boolean; end_cursor: string };
}

/** A receipt of the store. */
export interface Purchase {
  id: Id;
  timestamp: string;
  source?: 'online' | 'in-store';
  status?: string;
  store: { name: string };
  final_totals: Partial<OrderTotals> & { total: Decimal };
  items: OrderItem[];
}

/** What lists of receipts hold of each. */
export type PurchaseListItem = Omit<Purchase, 'store' | 'items'>;
