import type { Id, ListReply } from './common';
import type { Placement, PromotedMedia } from './placement';
import type { PriceAlert } from './priceAlert';

export interface TileImages {
  tile: { small: string | null; medium: string | null; large?: string | null };
  [kind: string]: unknown;
}

/** An offer as a product names it; the whole record is `Offer`. */
export interface ProductOffer {
  id: number;
  offer_type: string;
  clipped?: boolean;
  points?: number | null;
  badge_type?: string | null;
  display_badge?: boolean;
  name?: string;
  end_date?: string;
}

export interface ConfigChoice {
  id: number;
  name: string;
  price?: number;
  default?: boolean;
  status?: boolean;
}

export interface ConfigOption {
  id: number;
  name: string;
  type: 'single_selection' | 'base_selection' | 'multiple_selection' | 'text' | 'text_field' | 'file';
  mandatory: boolean;
  maximum_selection?: number;
  max_length?: number;
  price?: number;
  /** The placeholder of a text. */
  default?: string;
  status?: boolean;
  items?: ConfigChoice[];
}

/** What a shopper can choose for a product. */
export interface ProductConfig {
  config_type: 'custom' | 'prep_style';
  has_pricing?: boolean;
  /** Minutes. */
  lead_time?: number;
  options: ConfigOption[];
}

/** One chosen option: just one of its kinds is given. */
export interface ChosenOption {
  id: number;
  option_name: string;
  item?: ConfigChoice | null;
  base?: ConfigChoice | null;
  items?: ConfigChoice[] | null;
  text?: string | null;
  file?: { id: number; name: string; url: string } | null;
  price?: number | null;
  name?: string;
  status?: boolean;
}

export type ProductConfiguration = ChosenOption[];

/** What shoppers say of a product or recipe, from 0 to 5. */
export interface ProductRating {
  average_rating: number;
  user_count: number;
}

/** A product as sold in one store. */
export interface StoreProduct {
  id: number;
  ext_id?: string;
  href?: string;
  item_type?: string;
  /** May hold markup. */
  name: string;
  brand_name?: string;
  description?: string;
  size_string?: string;
  aisle?: string;
  status?: boolean;
  images: TileImages;
  additional_images?: TileImages[];
  /** The first one groups lists. */
  categories?: { id: Id; name: string }[];
  tags?: string[];
  usa_snap_eligible?: boolean;
  product_type?: 'subscription' | 'product';
  base_price: number;
  base_quantity?: number;
  sale_price?: number | null;
  sale_quantity?: number;
  loyalty_price?: number | null;
  loyalty_quantity?: number;
  /** No unit when null; "ea" when absent. */
  display_uom?: string | null;
  uom_price?: { price: number; uom: string };
  uoms?: unknown[];
  average_weight?: number | null;
  average_uom?: string | null;
  sale_end_date?: string;
  loyalty_end_date?: string;
  promo_tag?: string | null;
  offer_title?: string | null;
  /** Absent when the product has no offer. */
  offers?: ProductOffer[];
  ordering_parameters: { min: number; max: number; increment: number; display_name: string };
  order_by_weight: boolean;
  ext_data?: { max_in_cart?: number; retailer_reference_code?: string; [key: string]: unknown };
  product_config?: ProductConfig | null;
  product_rating?: ProductRating;
  reco_rating?: number | null;
  user_rating?: number | null;
  price_alert?: PriceAlert | null;
  /** 0 in stock, 1 low, 2 very low, 3 out of stock. */
  availability?: { stock_level?: 0 | 1 | 2 | 3 };
  availability_status?: boolean;
  availability_message?: string;
  ingredients?: string;
  instructions?: string;
  warnings?: string;
  nutrition?: {
    data: { amount: string; per_container: string; fields?: unknown[]; secondary_fields?: unknown[] };
  };
  message_code?: string;
  lead_time?: number;
  sponsored?: boolean;
  sponsoredBy?: string;
  sponsoredLabel?: boolean;
  metadata?: { agreementId: string; dssId: string; productId: string; productIdInFeed: string; price: number };
  onClickBeacon?: string;
  onAddToCartBeacon?: string;
  on1pxViewportBeacon?: string;
  onViewportBeacon?: string;
  search_result?: { result_set: number };
  /** The search that has found it. */
  snrid?: string;
  /** The place of a product that a placement puts into a list, from 1. */
  position?: number;
  promoted_media?: PromotedMedia;
  /** Set by the storefront on products that came from a placement. */
  placement?: boolean;
}

/** A page of a list of products, with what the server adds to lists of that kind. */
export interface ProductListPage<Entry = StoreProduct> extends ListReply<Entry> {
  item_count: number;
  placements?: Placement[];
  id?: Id;
  name?: string;
  description?: string;
  show_name_with_details?: boolean;
  /** Made from the shopper's purchases. */
  dynamic?: boolean;
  featured?: boolean;
  images?: {
    desktop?: string | { src: string; alt_text: string };
    mobile?: string | { src: string; alt_text: string };
  };
  available_context_types?: ('pickup' | 'delivery' | 'catering')[];
  adProviderMetadata?: { elevaate: { pageImpressionId: string } };
  onLoadBeacon?: string;
}

/** How a product was opened. */
export interface ProductPlacement {
  promoted?: boolean;
  source?: string;
  /** Links that lead to other pages don't show. */
  isExternalRoutesDisabled?: boolean;
}

export interface Category {
  /** Text, as in addresses. */
  id: string;
  name: string;
  parent_id?: string | null;
  /** 0 for departments. */
  level: number;
  /** "/categories/12" */
  href: string;
  images: { tile?: { small: string; medium: string; large: string } | ''; header?: { medium: string } | '' };
  tags?: string[];
  brand_names?: string[];
}
