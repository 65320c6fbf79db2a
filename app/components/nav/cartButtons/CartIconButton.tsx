import { observer } from 'mobx-react-lite';
import type { MouseEvent } from 'react';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';

export interface CartIconButtonProps {
  size?: 'small' | 'regular' | 'large';
  /** A line around the number. */
  border?: boolean;
  /** Takes the place of the way to the cart. */
  onClick?: (event: MouseEvent) => void;
}

/** The same as an icon with the number of items. */
export const CartIconButton = observer(function CartIconButton({ onClick }: CartIconButtonProps) {
  const { lang } = useServices();
  return <Button variant="plain" round iconBefore="icon-cart" aria-label={lang.values.cart} onClick={onClick} />;
});
