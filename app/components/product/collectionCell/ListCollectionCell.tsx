/*
 * Renders a saved list, or with `create` the entry that makes a new one. Both forms share the
 * layout and the add button, and `create` switches the thumbnail, icon, label and callback while
 * hiding the title and the count.
 */
import { observer } from 'mobx-react-lite';
import { CollectionThumbnail, type ProductThumbnails } from './CollectionThumbnail';
import { AddAllButton, CountLine, useAddLabel } from './cellParts';
import { texts } from './texts';

interface ListCollectionCellProps {
  collectionTitle?: string;
  productThumbnails: ProductThumbnails;
  /** The cell creates a new list. */
  create?: boolean;
  onThumbnailClick?: () => void;
  onAddClick?: () => void;
  onCreateClick?: () => void;
}

export const ListCollectionCell = observer(function ListCollectionCell(props: ListCollectionCellProps) {
  const { collectionTitle, create = false, onAddClick, onCreateClick, onThumbnailClick, productThumbnails } = props;
  // The thumbnails also serve as the product count, so the caller must pass one for each product
  // and not just those that fit.
  const count = productThumbnails.length;
  // Also called for a new list, which does not use the label, because hooks must run in every
  // render.
  const addLabel = useAddLabel(count);
  return (
    <div className="collection-cell">
      <div>
        {!create && collectionTitle && <div className="collection-cell-title">{collectionTitle}</div>}
        <CollectionThumbnail productThumbnails={productThumbnails} newList={create} onClick={onThumbnailClick} />
        {!create && count > 0 && <CountLine count={count} />}
      </div>
      <AddAllButton
        icon={create ? 'icon-plus' : 'icon-cart'}
        disabled={!count}
        onAdd={create ? onCreateClick : onAddClick}
      >
        {create ? texts.saveForLaterListAdd : addLabel}
      </AddAllButton>
    </div>
  );
});
