import type { ReactNode } from 'react';
import type { Id } from '../../../shared/records/common';
import type { ProductPriceProps } from '../prices/ProductPrice';
import type { ProductBadgeProps } from './ProductBadge';
import type { RelatedProductPanelProps } from './RelatedProductPanel';
import type { SaveForLaterButtonProps } from './SaveForLaterButton';

/** A part of the cell that shows only while it is enabled. */
type Section<Fields> = Partial<Fields> & { enabled?: boolean };

/** What the owner of a cell says of its product. */
export interface ProductCellSections {
  isLoggedIn?: boolean;
  noBorder?: boolean;
  noShadow?: boolean;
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
  saveForLaterList?: Section<SaveForLaterButtonProps>;
  relatedProduct?: Section<RelatedProductPanelProps>;
  tags?: readonly TagBadge[];
}

/** How a tag is drawn. */
export interface TagBadge {
  background?: string;
  icon?: string;
  name?: string;
}

/** The props of a part that shows; nothing for one that doesn't. */
export function getEnabledProps<Fields extends { enabled?: boolean }>(section: Fields | undefined) {
  if (!section?.enabled) return undefined;
  const { enabled: _, ...props } = section;
  return props;
}
