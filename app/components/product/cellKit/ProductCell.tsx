/*
 * Picks the layout for a cell by its variant and renders either that layout or its loading state.
 */
import { DefaultProductCell } from './DefaultProductCell';
import { DefaultProductCellLoader, ProductCellLoadingState, RecommendedProductCellLoader } from './loaders';
import type { ProductCellSections } from './productCellSections';
import { RecommendedProductCell } from './RecommendedProductCell';
import './ProductCell.css';

export interface ProductCellProps extends ProductCellSections {
  /** A tile, or a compact row. */
  variant?: 'default' | 'recommended';
  loading?: boolean;
}

const VARIANTS = {
  default: [DefaultProductCell, DefaultProductCellLoader],
  recommended: [RecommendedProductCell, RecommendedProductCellLoader],
} as const;

/** Presentational cell: content and actions come from the props. */
export function ProductCell({ loading, variant = 'default', ...sections }: ProductCellProps) {
  // The variant can be an unknown string at runtime despite its type. The empty array then leaves
  // `Cell` undefined and `Loader` at its default, so such a cell renders nothing once loading is
  // over.
  const [Cell, Loader = ProductCellLoadingState] = VARIANTS[variant] ?? [];
  if (loading) return <Loader />;
  return Cell ? <Cell {...sections} /> : null;
}
