/*
 * Lays out skeleton blocks that hold the place of a product cell. Nothing here takes props or
 * reads state, so choosing a placeholder and replacing it with the real cell is left to the
 * caller.
 */
import { Skeleton } from '../../../shared/kit/Skeleton';

// Placeholders for cells whose products are being fetched.

export const DefaultProductCellLoader = () => (
  <div className="kit-cell-loader">
    <Skeleton height={168} />
    <Skeleton width={150} height={20} />
    <Skeleton width={100} height={20} />
    <Skeleton width={30} height={20} />
    <div>
      <Skeleton width={100} height={20} />
      <Skeleton width={50} height={20} />
    </div>
    <Skeleton height={30} />
  </div>
);

/**
 * The 76 by 76 block holds the place of the image, the nested ones that of the text.
 */
export const RecommendedProductCellLoader = () => (
  <div className="kit-cell-row">
    <Skeleton width={76} height={76} />
    <div>
      <Skeleton width={220} height={20} />
      <Skeleton width={120} height={16} />
      <Skeleton width={200} height={24} />
    </div>
  </div>
);

/** For an unknown variant. */
export const ProductCellLoadingState = () => (
  <div className="kit-cell-loader">
    <Skeleton shape="square" />
  </div>
);
