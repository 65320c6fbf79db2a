import type { Id } from './common';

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
  cdn_collection_title?: string;
}

export interface OfferReward {
  type: string;
  value?: number;
  discount?: { type: 'amount' | 'percent' | 'set_price' | 'none'; value: number };
  products?: { type?: string; value?: number; quantity: number; products?: { id: number }[] };
  rwd_collection_title?: string;
}

export interface Offer {
  id: number;
  ext_id?: string;
  /** Name and description may hold markup. */
  name: string;
  description?: string;
  offer_type: 'coupon' | 'offer' | 'continuity';
  source?: string;
  promo_code?: string;
  clipped: boolean;
  start_date?: string;
  end_date?: string | null;
  has_details?: boolean;
  terms?: string;
  images?: { tile: { medium: string | null } };
  limit_total?: number | null;
  limit_customer?: number | null;
  limit_basket?: number | null;
  condition: OfferCondition;
  reward: OfferReward;
  additional_cdns?: OfferCondition[];
  additional_rwds?: OfferReward[];
  cdn_collection_title?: string | null;
  rwd_collection_title?: string | null;
  continuity?: {
    offer_activated: boolean;
    rwd_activated: boolean;
    cdn_count: number;
    rwd_count: number;
    rwd_offer_id: number | null;
  };
  offer_activated?: boolean;
}

/** How far a cart has come with an offer. */
export interface OfferProgress {
  id: Id;
  offer: Offer;
  offer_type?: string;
  clipped?: boolean;
  condition: {
    type: string | null;
    current_value: number | string;
    max_value: number | string;
    collection_title?: string;
  };
  reward: { type: string | null; current_value: number; max_value: number; collection_title?: string };
  completion_count: number;
  /** By the id of the cart's item. */
  product_discounts: Record<string, unknown>;
}
