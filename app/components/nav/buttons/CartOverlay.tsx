import type { ReactNode } from 'react';
import { CartOverlay as AddedItems } from '../../cart/side/CartOverlay';
import './CartOverlay.css';

/** A cart button, and under it what was just added: without one nothing covers the page. */
export function CartOverlay({ children }: { children?: ReactNode }) {
  return (
    <div className="nav-cart">
      {children}
      {children && <AddedItems />}
    </div>
  );
}
