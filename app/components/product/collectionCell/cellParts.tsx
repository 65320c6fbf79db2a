/*
 * Supplies the label, the count line and the add button that the list and order cells put
 * together, so both word and lay them out alike.
 */
import { observer } from 'mobx-react-lite';
import type { IconClass } from '../../../shared/kit/Icon';
import { useServices } from '../../../shell/services';
import { AddToCartButton } from '../../cart/controls/AddToCartButton';
import { texts } from './texts';

// Components that the cells of lists and orders use.

export function useAddLabel(itemCount: number) {
  // For example, 0 gives the label without a number, 1 gives "Add 1 Item" and 5 gives "Add 5
  // Items".
  const { lang } = useServices();
  if (!itemCount) return texts.addItems;
  return lang.templateAsString(itemCount === 1 ? texts.addXItem : texts.addXItems, { itemCount });
}

export const CountLine = observer(({ count }: { count: number }) => (
  <div className="collection-cell-count">
    {count} {texts.items}
  </div>
));

interface AddAllButtonProps {
  icon: IconClass;
  disabled: boolean;
  onAdd?: () => void;
  children: string;
}

export const AddAllButton = ({ icon, ...button }: AddAllButtonProps) => (
  <AddToCartButton {...button} fullWidth showAdd={false} addButtonProps={{ iconBefore: icon }} />
);
