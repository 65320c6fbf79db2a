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
  /** Of a banner in the header. */
  dismissOnClick?: boolean;
  product?: { id: number; description?: string };
  offer?: { id: number };
  collection?: { id: Id; name?: string; description?: string };
  collection_list?: Id[];
}

/** A place on a page that the retailer fills: a banner, a tile, a promoted product. */
export interface Placement {
  /** One without an id is never counted in the reports of clicks. */
  id: Id | null;
  name: string;
  /** In a list of products: "product" for a product, "none" for a picture. */
  item_type?: string;
  product?: StoreProduct;
  promoted_media?: PromotedMedia;
  media?: { type: string; image?: string; alt_text?: string | null; text?: string; cssClass?: string };
  target?: PlacementTarget;
  _links?: { impression?: ActionLink; interaction?: ActionLink };
  /** Set by the storefront: the place that it was fetched for. */
  route?: string;
}
