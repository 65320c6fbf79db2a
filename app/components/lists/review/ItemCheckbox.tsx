import { observer } from 'mobx-react-lite';
import { Checkbox } from '../../../shared/kit/Checkbox';
import type { CartItem } from '../../../shared/records/cart';
import { useServices } from '../../../shell/services';

interface ItemCheckboxProps {
  item: CartItem;
  name: string;
  /** Without it the name stands beside it already. */
  showName?: boolean;
  disabled?: boolean;
}

/** Ticks off what lies in the trolley. */
export const ItemCheckbox = observer(function ItemCheckbox({ item, name, showName, disabled }: ItemCheckboxProps) {
  const { cartService, userListStoreService } = useServices();
  function check(checked: boolean) {
    userListStoreService.updateItemChecked(item, checked);
    void cartService.sync();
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
