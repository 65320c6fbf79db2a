/*
 * Offers the cart button under the name the widgets use.
 */
import { CartButton } from '../../cart/CartButton';

export const NavCart = CartButton;
