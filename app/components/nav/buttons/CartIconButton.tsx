import { CartButtonBase, type CartButtonBaseProps } from './CartButtonBase';

type CartIconButtonProps = Pick<CartButtonBaseProps, 'size' | 'border' | 'label' | 'onClick'>;

/** The number of items on an icon. */
export function CartIconButton({ size = 'large', border = true, ...rest }: CartIconButtonProps) {
  return <CartButtonBase isIcon size={size} border={border} {...rest} />;
}
