/*
 * Types for the cart, the placed order it may be editing, and the in-store list. `Cart` extends
 * `CartTotals`, so one set of totals sits directly on the cart, while `cart_totals` holds the same
 * fields by cart type. `ShoppingList` merges the cart and the in-store list for code that handles
 * either one.
 */
import type { Id } from './common';
import type { RewardDiscount } from './loyalty';
import type { Decimal } from './money';
import type { OfferProgress } from './offer';
import type { GiftCard, PaymentInstrument, PaymentType } from './payment';
import type { ProductConfiguration, StoreProduct } from './product';
import type { UserAddress } from './user';

/**
 * `CartType` is derived from this array, so a new entry extends the union too. Without `as const`
 * the union would widen to `string`.
 */
export const CART_TYPES = ['grocery', 'catering', 'alcohol'] as const;
export type CartType = (typeof CART_TYPES)[number];

export interface CartItem {
  /** Equals the product id, except for further lines of the same product with other options. */
  id: Id;
  /**
   * Checking this doesn't narrow the optional product fields below, so they need their own check
   * for undefined.
   */
  item_type: 'store_product' | 'pseudo_product' | 'rx_product';
  store_product?: StoreProduct;
  /** Free text item of the in-store list. */
  pseudo_product?: { name: string };
  quantity: number;
  order_by_weight?: boolean;
  product_config: { options: ProductConfiguration; config_type?: string; lead_time?: number } | null;
  cart_type?: CartType;
  cart_id?: Id;
  warehouse_id?: Id;
  comment?: string;
  allow_substitutions?: boolean;
  checked?: boolean;
  subtotal?: Decimal;
  unit_price?: Decimal;
}

export interface CartTotals {
  /**
   * Either amounts by key or one amount. `Decimal` is a string, so `typeof` tells them apart;
   * taking the entries of "2.50" would give its characters.
   */
  additional_fees: Record<string, Decimal> | Decimal;
  delivery_fee: Decimal | null;
  pickup_fee: Decimal | null;
  pre_discount_product_total: Decimal;
  product_total: Decimal;
  /** By reward name. */
  reward_discounts?: Record<string, RewardDiscount>;
  tax_total: Decimal;
  tip_options?: Record<string, Decimal>;
  /**
   * Convert it before comparing, since "15" and 15 differ under `===`.
   */
  tip_percent: Decimal | number | null;
  tip_total: Decimal | null;
  total: Decimal;
}

/** The placed order that the cart holds for editing. */
export interface EditedOrder {
  id: Id;
  can_modify: boolean;
  leave_unattended?: boolean;
  fulfillment_type: 'pickup' | 'delivery';
  store_id: Id;
  delivery_address?: UserAddress;
  payment_type?: PaymentType;
  payment_instruments?: PaymentInstrument[];
  gift_cards?: GiftCard[];
  ext_data?: {
    source_cart_type?: CartType;
    /** Set if Trellisco fulfills the order. */
    trellisco_order_url?: string;
    pickup_status_url?: string;
    phone_number?: string;
    pos_receipt_number?: string;
    pos_order_number?: string;
    [key: string]: unknown;
  };
}

export interface Cart extends CartTotals {
  id: number;
  href: string;
  cart_instance_id: string;
  /**
   * A cart type can be missing here, as in `carts` and `cart_totals`, so each lookup may give
   * undefined.
   */
  ids: Partial<Record<CartType, number>>;
  items: CartItem[];
  carts: Partial<
    Record<
      CartType,
      {
        id: number;
        authorization_amount: Decimal;
        cart_instance_id: string;
        has_alcohol: boolean;
        leave_unattended?: boolean | null;
      }
    >
  >;
  cart_totals: Partial<Record<CartType, CartTotals>>;
  comment: string | null;
  leave_unattended?: boolean | null;
  has_alcohol: boolean;
  authorization_amount?: Decimal;
  order: EditedOrder | null;
  offer_progress: OfferProgress[] | null;
  offer_total: Decimal;
  credit_total: Decimal;
  points: { awarded: number; balance?: number };
  potential_loyalty_savings: Decimal;
  promo_codes: string[];
  promo_codes_total: Decimal;
  subscription_total: Decimal;
}

/** Shopping list for the "in store" mode. */
export interface InStoreList {
  id: string;
  href: string;
  name: string;
  ids: Partial<Record<CartType, number>>;
  items: CartItem[];
  item_count: number;
  /** ISO 8601 with offset. */
  modified: string;
  cart_instance_id?: string;
  product_total: Decimal;
  pre_discount_product_total: Decimal;
  discount_total: Decimal;
  offer_total: Decimal;
  offer_progress: OfferProgress[] | null;
  points: { awarded: number };
}

/** The active list: cart or in-store list. Fields that only one of them has are optional. */
export interface ShoppingList extends Partial<Omit<Cart, 'id' | 'items'>>, Partial<Omit<InStoreList, keyof Cart>> {
  /**
   * The cart's id is a number and the in-store list's a string, so both are omitted above and
   * replaced by `Id`. Compare it with `sameId`, which treats 7 and "7" as equal.
   */
  id: Id;
  items: CartItem[];
}
