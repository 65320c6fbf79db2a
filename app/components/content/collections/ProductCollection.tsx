import type { Collection } from './collectionsService';

export interface ProductCollectionProps {
  collection: Collection;
  /** Shows the collection's placements before its products. */
  enablePlacements?: boolean;
  fullWidth?: boolean;
  padded?: boolean;
  /** What analytics call the place. */
  location?: string;
  layout?: 'mobile-column' | 'mobile-row';
  hideBorder?: boolean;
  attributeAddToCartEvents?: boolean;
}

/** The first products of a collection, in a row that slides. */
export function ProductCollection(_props: ProductCollectionProps) {
  return null;
}
