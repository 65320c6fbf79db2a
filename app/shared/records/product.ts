import type { Id, ListReply } from './common';
import type { Placement, PromotedMedia } from './placement';
import type { PriceAlert } from './priceAlert';

export interface TileImages {
  tile: { small: string | null; medium: string | null; large?: string | null };
  [kind: string]: unknown;
}

/** Summary of an offer on a product; the full record is `Offer`. */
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
  /** Placeholder of a text option. */
  default?: string;
  status?: boolean;
  items?: ConfigChoice[];
}

/** Options of a product. */
export interface ProductConfig {
  config_type: 'custom' | 'prep_style';
  has_pricing?: boolean;
  /** In minutes. */
  lead_time?: number;
  options: ConfigOption[];
}

/** A selected option; exactly one of the value properties is set. */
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

/** Average rating, from 0 to 5. */
export interface ProductRating {
  average_rating: number;
  user_count: number;
}

/** A product in a specific store. */
export interface StoreProduct {
  id: number;
  ext_id?: string;
  href?: string;
  item_type?: string;
  /** May contain markup. */
  name: string;
  brand_name?: string;
  description?: string;
  size_string?: string;
  aisle?: string;
  status?: boolean;
  images: TileImages;
  additional_images?: TileImages[];
  /** The first category is used to group lists. */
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
  /** `null`: no unit; absent: "ea". */
  display_uom?: string | null;
  uom_price?: { price: number; uom: string };
  uoms?: unknown[];
  average_weight?: number | null;
  average_uom?: string | null;
  sale_end_date?: string;
  loyalty_end_date?: string;
  promo_tag?: string | null;
  offer_title?: string | null;
  /** Absent without an offer. */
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
  /** Search term that found the product. */
  snrid?: string;
  /** Position of a promoted product in a list, starting at 1. */
  position?: number;
  promoted_media?: PromotedMedia;
  /** Set by the storefront on promoted products. */
  placement?: boolean;
}

/** Page of a product list, with additional fields of some lists. */
export interface ProductListPage<Entry = StoreProduct> extends ListReply<Entry> {
  item_count: number;
  placements?: Placement[];
  id?: Id;
  name?: string;
  description?: string;
  show_name_with_details?: boolean;
  /** Based on the shopper's purchases. */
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

/** Context in which a product is opened. */
export interface ProductPlacement {
  promoted?: boolean;
  source?: string;
  /** Hides links to other pages. */
  isExternalRoutesDisabled?: boolean;
}

export interface Category {
  /** String, as in URLs. */
  id: string;
  name: string;
  parent_id?: string | null;
  /** 0: department. */
  level: number;
  /** "/categories/12" */
  href: string;
  images: { tile?: { small: string; medium: string; large: string } | ''; header?: { medium: string } | '' };
  tags?: string[];
  brand_names?: string[];
}
