import { observer } from 'mobx-react-lite';
import type { MouseEvent } from 'react';
import { ButtonLink } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';

export interface CartButtonProps {
  /** Takes the place of the way to the cart. */
  onClick?: (event: MouseEvent) => void;
}

/** Total and number of items; leads to the cart, or to the list of those who shop in the store. */
export const CartButton = observer(function CartButton({ onClick }: CartButtonProps) {
  const { cartService, lang } = useServices();
  return (
    <ButtonLink href="/checkout/cart" onClick={onClick} iconBefore="icon-cart">
      {lang.values.cart} ({cartService.countItems()})
    </ButtonLink>
  );
});
