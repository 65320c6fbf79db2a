import type { ReactNode } from 'react';
import './Columns.css';

interface ColumnsProps {
  view: 'shop' | 'search';
  menu?: ReactNode;
  children: ReactNode;
}

/** A page with goods, beside its menu where it has one. */
export const Columns = ({ view, menu, children }: ColumnsProps) => (
  <div className="shop-layout" data-menu={Boolean(menu) || undefined}>
    {menu && <aside>{menu}</aside>}
    <div className={`view ${view}`}>{children}</div>
  </div>
);
