import type { ReactNode } from 'react';
import { AddedItems } from '../../cart/side/AddedItems';
import './CartOverlay.css';

/** Shows added items in a popover below the cart button. Renders nothing without a button. */
export function CartOverlay({ children }: { children?: ReactNode }) {
  if (!children) return null;
  return (
    <div className="nav-cart">
      {children}
      <AddedItems />
    </div>
  );
}
