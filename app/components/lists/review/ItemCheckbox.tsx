import { observer } from 'mobx-react-lite';
import { Checkbox } from '../../../shared/kit/Checkbox';
import type { CartItem } from '../../../shared/records/cart';
import { useServices } from '../../../shell/services';

interface ItemCheckboxProps {
  item: CartItem;
  name: string;
  /** If false, the name is only the accessible name. */
  showName?: boolean;
  disabled?: boolean;
}

/** Checkbox that marks an item of the in-store list as done. */
export const ItemCheckbox = observer(function ItemCheckbox({ item, name, showName, disabled }: ItemCheckboxProps) {
  const { cartService, userListStoreService } = useServices();
  function check(checked: boolean) {
    userListStoreService.updateItemChecked(item, checked);
    void cartService.sync({ isNonBlocking: true });
  }
  return (
    <Checkbox
      labelText={name}
      hideLabel={!showName}
      checked={item.checked === true}
      disabled={disabled}
      onChange={({ target }) => check(target.checked)}
    />
  );
});
