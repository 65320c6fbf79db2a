import type { Id } from './common';
import type { StoreProduct } from './product';

/** What it takes to earn an offer, or what is earned. */
interface OfferMeasure {
  quantity?: number;
  max_quantity?: number | null;
  min_spend?: number;
  min_weight?: number;
  uom?: string;
}

export interface OfferCondition {
  /** Names the member that holds the condition. */
  type: 'products' | 'brands' | 'collection' | 'categories' | 'cart' | 'none';
  products?: OfferMeasure & { all_products?: boolean; products?: { id: number }[] };
  brands?: OfferMeasure;
  categories?: OfferMeasure;
  collection?: OfferMeasure & { collection: { id: Id } };
  cart?: { min_spend: number };
  /** On the further conditions of an offer in several parts. */
  cdn_collection_title?: string;
}

/** "set_price" names the new price. */
export type DiscountType = 'amount' | 'percent' | 'set_price' | 'none';

export interface OfferReward {
  /** Those after "none" only choose the picture. */
  type: 'discount' | 'products' | 'none' | 'percent' | 'points' | 'fee_discount' | 'brands' | 'cart';
  value?: number;
  discount?: { type: DiscountType; value: number };
  products?: { type?: DiscountType; value?: number; quantity: number; products?: { id: number }[] };
  /** On the further rewards of an offer in several parts. */
  rwd_collection_title?: string;
}

export interface Offer {
  id: number;
  ext_id?: string;
  /** Name and description may hold markup. */
  name: string;
  description?: string;
  offer_type: 'coupon' | 'offer' | 'continuity';
  source?: 'internal' | 'trellisco';
  promo_code?: string | null;
  /** The shopper has taken the coupon. */
  clipped: boolean;
  /** Local times, "2024-03-05T00:00:00". */
  start_date?: string;
  end_date?: string | null;
  /** Without details there is nothing to open. */
  has_details?: boolean;
  /** Plain text. */
  terms?: string;
  images?: { tile: { medium: string | null } };
  /** How often it holds: in all, for each shopper, in one cart. */
  limit_total?: number | null;
  limit_customer?: number | null;
  limit_basket?: number | null;
  condition: OfferCondition;
  reward: OfferReward;
  /** More than one of them make an offer in several parts. */
  additional_cdns?: OfferCondition[];
  additional_rwds?: OfferReward[];
  /** Headings of the products that earn it, and of those that are earned. */
  cdn_collection_title?: string | null;
  rwd_collection_title?: string | null;
  /** How far the shopper has come over several purchases. */
  continuity?: {
    /** The shopper has started it. */
    offer_activated: boolean;
    /** The reward is earned. */
    rwd_activated: boolean;
    /** Stamps collected, or dollars spent. */
    cdn_count: number;
    /** Rewards earned. */
    rwd_count: number;
    rwd_offer_id: number | null;
  };
  offer_activated?: boolean;
  /** Of the current cart; the server names it in the cart alone. */
  offer_progress?: Pick<OfferProgress, 'condition' | 'reward' | 'completion_count'>;
}

interface OfferPartProducts {
  items: StoreProduct[];
  item_count: number;
}

/** The products of an offer in several parts, in the order of its conditions and rewards. */
export interface OfferProducts {
  cdn_products: OfferPartProducts[];
  rwd_products: OfferPartProducts[];
}

/** How far a cart has come with an offer. */
export interface OfferProgress {
  id: Id;
  offer: Offer;
  offer_type?: string;
  clipped?: boolean;
  /** One of type "cart" is for the whole cart. */
  condition: {
    type: string | null;
    current_value: number | string;
    max_value: number | string;
    collection_title?: string;
  };
  reward: { type: string | null; current_value: number; max_value: number; collection_title?: string };
  /** How often the cart has earned it. */
  completion_count: number;
  /** By the id of the cart's item. */
  product_discounts: Record<string, unknown>;
}
