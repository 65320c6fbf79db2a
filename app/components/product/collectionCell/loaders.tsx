/*
 * Lays out skeletons for collection cells that are loading. The order variant gets the detailed
 * one, with eight squares to match the eight thumbnail places.
 */
import { Skeleton } from '../../../shared/kit/Skeleton';

// Placeholders for cells whose list or order is being fetched.

export const CollectionCellLoader = () => (
  <div className="collection-cell">
    <div>
      <Skeleton height={20} />
      <Skeleton width="50%" height={16} />
      <span className="collection-thumbnail-items">
        {Array.from('12345678', (place) => (
          <Skeleton key={place} shape="square" />
        ))}
      </span>
      <Skeleton width="50%" height={16} />
    </div>
    <Skeleton height={44} />
  </div>
);

/**
 * Used for the list variant, with one square for the whole cell.
 */
export const ListLoadingState = () => (
  <div className="collection-cell">
    <Skeleton shape="square" />
  </div>
);
