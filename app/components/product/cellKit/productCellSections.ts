import type { ReactNode } from 'react';
import type { Id } from '../../../shared/records/common';
import type { AddToListProps } from '../../lists/saved/AddToList';
import type { ProductPriceProps } from '../prices/ProductPrice';
import type { ProductBadgeProps } from './ProductBadge';
import type { RelatedProductPanelProps } from './RelatedProductPanel';

/** Props of an optional part of the cell, which is shown only if `enabled` is true. */
type Section<Fields> = Partial<Fields> & { enabled?: boolean };

/** Content and callbacks of a cell. */
export interface ProductCellSections {
  product?: {
    id?: Id;
    title?: string;
    subtitle?: string;
    thumbnail?: string;
    thumbnailCaption?: string;
    onClick?: () => void;
  };
  addToCart?: { productCount?: number; loading?: boolean; onAdd?: () => void; onRemove?: () => void };
  aisle?: Section<{ value: string; iconClass: string }>;
  unitSize?: Section<{ value: string }>;
  rating?: Section<{ value: number }>;
  price?: Section<ProductPriceProps>;
  priceAlert?: Section<{ initialSelectedState: boolean; alertId: Id }>;
  offerBadge?: Section<ProductBadgeProps & { content: ReactNode; offerPointsEnabled: boolean }>;
  salesTag?: Section<ProductBadgeProps & { content: ReactNode }>;
  saveForLaterList?: Section<Pick<AddToListProps, 'products'>>;
  relatedProduct?: Section<RelatedProductPanelProps>;
  tags?: readonly TagBadge[];
}

export interface TagBadge {
  background?: string;
  icon?: string;
  name?: string;
}

/** Returns the props without `enabled`, or `undefined` for a disabled section. */
export function getEnabledProps<Fields extends { enabled?: boolean }>(section: Fields | undefined) {
  if (!section?.enabled) return undefined;
  const { enabled: _, ...props } = section;
  return props;
}
