import { CartButtonBase, type CartButtonBaseProps } from './CartButtonBase';

type CartButtonProps = Pick<CartButtonBaseProps, 'onClick'>;

/** Cart button with total and item count. */
export function CartButton({ onClick }: CartButtonProps) {
  return <CartButtonBase border onClick={onClick} />;
}
