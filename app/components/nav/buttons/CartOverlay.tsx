import type { ReactNode } from 'react';
import { CartOverlay as AddedItems } from '../../cart/side/CartOverlay';
import './CartOverlay.css';

/** A cart button, and under it what was just added. Without one nothing covers the page or takes room from the search. */
export function CartOverlay({ children }: { children?: ReactNode }) {
  if (!children) return null;
  return (
    <div className="nav-cart">
      {children}
      <AddedItems />
    </div>
  );
}
