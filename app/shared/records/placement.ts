import type { ActionLink, Id } from './common';
import type { StoreProduct } from './product';

export interface PromotedMedia {
  desktop?: { span: number; image_url: string; alt_text: string };
  mobile?: { span: number; image_url: string; alt_text: string };
}

export interface PlacementTarget {
  type?: 'url' | 'product' | 'collection' | 'offer';
  url?: string;
  openIn?: 'new_tab';
  /** For banners in the header. */
  dismissOnClick?: boolean;
  product?: { id: number; description?: string };
  offer?: { id: number };
  collection?: { id: Id; name?: string; description?: string };
  collection_list?: Id[];
}

/** Promotional content on a page: a banner, tile or product. */
export interface Placement {
  /** Clicks are not reported without an id. */
  id: Id | null;
  name: string;
  /** In product lists: "product" or, for an image, "none". */
  item_type?: string;
  product?: StoreProduct;
  promoted_media?: PromotedMedia;
  media?: { type: string; image?: string; alt_text?: string | null; text?: string; cssClass?: string };
  target?: PlacementTarget;
  _links?: { impression?: ActionLink; interaction?: ActionLink };
  /** Set by the storefront: slot of the request. */
  route?: string;
}
