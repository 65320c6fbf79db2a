import { CartButtonBase, type CartButtonBaseProps } from './CartButtonBase';

type CartIconButtonProps = Pick<CartButtonBaseProps, 'size' | 'border' | 'label' | 'onClick'>;

/** Cart button with only an icon and the item count. */
export function CartIconButton({ size = 'large', border = true, ...rest }: CartIconButtonProps) {
  return <CartButtonBase isIcon size={size} border={border} {...rest} />;
}
