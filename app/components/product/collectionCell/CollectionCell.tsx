import { type ComponentProps, memo } from 'react';
import { ListCollectionCell } from './ListCollectionCell';
import { CollectionCellLoader, ListLoadingState } from './loaders';
import { OrderCollectionCell } from './OrderCollectionCell';
import './CollectionCell.css';

type CollectionCellProps = { loading?: boolean } & (
  | ({ variant: 'list' } & ComponentProps<typeof ListCollectionCell>)
  | ({ variant: 'order' } & ComponentProps<typeof OrderCollectionCell>)
);

/** A saved list or a past order, with a button that adds all of its products. */
export const CollectionCell = memo(function CollectionCell({ loading, ...props }: CollectionCellProps) {
  if (props.variant === 'list') return loading ? <ListLoadingState /> : <ListCollectionCell {...props} />;
  return loading ? <CollectionCellLoader /> : <OrderCollectionCell {...props} />;
});
