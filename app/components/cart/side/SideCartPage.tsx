/*
 * Shows the side cart as a routed page and holds the sort order that its header and content share.
 * The cart is refreshed when the page mounts.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { pageView } from '../../../shell/page';
import { useServices } from '../../../shell/services';
import type { ListSort } from '../core/listSorts';
import { SideCartContent } from './SideCartContent';
import { getSideCartLabel, SideCartHeader } from './SideCartHeader';
import './SideCart.css';

/** The side cart as a page of its own, for phones. */
export const SideCartPage = observer(function SideCartPage() {
  const services = useServices();
  const { cartService } = services;
  const [sort, setSort] = useState<ListSort>('category');
  // React treats the returned value as a cleanup function, so `refresh` must return nothing or a
  // function, not a promise.
  useEffect(() => cartService.refresh(), [cartService]);
  return (
    <div className="side-cart-page">
      <h1 className="visually-hidden">{getSideCartLabel(services)}</h1>
      <SideCartHeader onSort={setSort} isPage />
      <SideCartContent sort={sort} onSort={setSort} />
    </div>
  );
});

/**
 * The route is built in a function, so the page is registered by whoever calls the default export.
 */
const sideCartPages = () => [{ name: 'main.sideCart', ...pageView(SideCartPage) }];

export default sideCartPages;
