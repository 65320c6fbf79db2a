import { useState } from 'react';
import { page } from '../../../shell/page';
import type { ListSort } from '../core/listSorts';
import { SideCartContent } from './SideCartContent';
import { SideCartHeader } from './SideCartHeader';
import './SideCart.css';

/** The cart as a page of its own. */
export function SideCartPage() {
  const [sort, setSort] = useState<ListSort>('category');
  return (
    <div className="side-cart-page">
      <SideCartHeader onSort={setSort} isPage />
      <SideCartContent sort={sort} onSort={setSort} />
    </div>
  );
}

const sideCartPages = () => [{ name: 'main.sideCart', ...page(SideCartPage) }];

export default sideCartPages;
