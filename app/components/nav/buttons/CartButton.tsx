import { CartButtonBase, type CartButtonBaseProps } from './CartButtonBase';

type CartButtonProps = Pick<CartButtonBaseProps, 'onClick'>;

/** Total and number of items. */
export function CartButton({ onClick }: CartButtonProps) {
  return <CartButtonBase border onClick={onClick} />;
}
