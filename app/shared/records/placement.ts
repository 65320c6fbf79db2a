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
  product?: { id: number; description?: string };
  offer?: { id: number };
  collection?: { id: Id; name?: string; description?: string };
  collection_list?: Id[];
}

/** A place on a page that the retailer fills: a banner, a tile, a promoted product. */
export interface Placement {
  id: number;
  name: string;
  item_type?: string;
  product?: StoreProduct;
  promoted_media?: PromotedMedia;
  media?: { type: 'image' | 'text'; image?: string; alt_text?: string; text?: string };
  target?: PlacementTarget;
  _links?: { impression?: ActionLink; interaction?: ActionLink };
}
