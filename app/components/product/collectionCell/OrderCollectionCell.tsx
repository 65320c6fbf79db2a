/*
 * Renders a past order from the same parts as a saved list, with the date of the order added. The
 * title and the date are left out when they are missing, while the count line is shown even for an
 * empty order, as "0 Items".
 */
import { observer } from 'mobx-react-lite';
import { date } from '../../../shared/filters/dates';
import { CollectionThumbnail, type ProductThumbnails } from './CollectionThumbnail';
import { AddAllButton, CountLine, useAddLabel } from './cellParts';

interface OrderCollectionCellProps {
  collectionTitle?: string;
  /** Date of the order. */
  collectionDate?: string;
  productThumbnails: ProductThumbnails;
  onThumbnailClick?: () => void;
  onAddClick?: () => void;
}

export const OrderCollectionCell = observer(function OrderCollectionCell(props: OrderCollectionCellProps) {
  const { collectionDate, collectionTitle, onAddClick, onThumbnailClick, productThumbnails } = props;
  // Counts thumbnails, not ordered quantities. At 0 the add button is disabled and its label has
  // no number.
  const count = productThumbnails.length;
  const addLabel = useAddLabel(count);
  return (
    <div className="collection-cell">
      <div>
        {collectionTitle && <div className="collection-cell-title">{collectionTitle}</div>}
        {collectionDate && <div>{date(collectionDate, 'MMMM Do, YYYY, h:mm A')}</div>}
        <CollectionThumbnail productThumbnails={productThumbnails} onClick={onThumbnailClick} />
        <CountLine count={count} />
      </div>
      <AddAllButton icon="icon-cart" disabled={!count} onAdd={onAddClick}>
        {addLabel}
      </AddAllButton>
    </div>
  );
});
