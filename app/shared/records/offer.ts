import type { Id } from './common';
import type { StoreProduct } from './product';

/** Products of a condition or reward. */
interface OfferMeasure {
  quantity?: number;
  max_quantity?: number | null;
  min_spend?: number;
  min_weight?: number;
  uom?: string;
}

export interface OfferCondition {
  /** Name of the property with the details of the condition. */
  type: 'products' | 'brands' | 'collection' | 'categories' | 'cart' | 'none';
  products?: OfferMeasure & { all_products?: boolean; products?: { id: number }[] };
  brands?: OfferMeasure;
  categories?: OfferMeasure;
  collection?: OfferMeasure & { collection: { id: Id } };
  cart?: { min_spend: number };
  /** Set on additional conditions of a multi-part offer. */
  cdn_collection_title?: string;
}

/** "set_price": `value` is the new price. */
export type DiscountType = 'amount' | 'percent' | 'set_price' | 'none';

export interface OfferReward {
  /** Types after "none" only affect the image. */
  type: 'discount' | 'products' | 'none' | 'percent' | 'points' | 'fee_discount' | 'brands' | 'cart';
  value?: number;
  discount?: { type: DiscountType; value: number };
  products?: { type?: DiscountType; value?: number; quantity: number; products?: { id: number }[] };
  /** Set on additional rewards of a multi-part offer. */
  rwd_collection_title?: string;
}

export interface Offer {
  id: number;
  ext_id?: string;
  /** `name` and `description` may contain markup. */
  name: string;
  description?: string;
  offer_type: 'coupon' | 'offer' | 'continuity';
  source?: 'internal' | 'trellisco';
  promo_code?: string | null;
  /** True if the shopper has clipped the coupon. */
  clipped: boolean;
  /** Local times, "2024-03-05T00:00:00". */
  start_date?: string;
  end_date?: string | null;
  /** False if there is no details page. */
  has_details?: boolean;
  /** Plain text. */
  terms?: string;
  images?: { tile: { medium: string | null } };
  /** Usage limits: in total, per shopper, per cart. */
  limit_total?: number | null;
  limit_customer?: number | null;
  limit_basket?: number | null;
  condition: OfferCondition;
  reward: OfferReward;
  /** Several entries make a multi-part offer. */
  additional_cdns?: OfferCondition[];
  additional_rwds?: OfferReward[];
  /** Headings of the condition and reward products. */
  cdn_collection_title?: string | null;
  rwd_collection_title?: string | null;
  /** Progress over several purchases. */
  continuity?: {
    /** True if the shopper has opted in. */
    offer_activated: boolean;
    /** True if the reward is earned. */
    rwd_activated: boolean;
    /** Collected stamps or spent dollars. */
    cdn_count: number;
    /** Number of earned rewards. */
    rwd_count: number;
    rwd_offer_id: number | null;
  };
  offer_activated?: boolean;
  /** Progress in the current cart; only sent with the cart. */
  offer_progress?: Pick<OfferProgress, 'condition' | 'reward' | 'completion_count'>;
}

interface OfferPartProducts {
  items: StoreProduct[];
  item_count: number;
}

/** Products of a multi-part offer, in the order of its conditions and rewards. */
export interface OfferProducts {
  cdn_products: OfferPartProducts[];
  rwd_products: OfferPartProducts[];
}

/** Progress of a cart towards an offer. */
export interface OfferProgress {
  id: Id;
  offer: Offer;
  offer_type?: string;
  clipped?: boolean;
  /** Type "cart": applies to the whole cart. */
  condition: {
    type: string | null;
    current_value: number | string;
    max_value: number | string;
    collection_title?: string;
  };
  reward: { type: string | null; current_value: number; max_value: number; collection_title?: string };
  /** How often the cart earns the reward. */
  completion_count: number;
  /** By id of the cart item. */
  product_discounts: Record<string, unknown>;
}
