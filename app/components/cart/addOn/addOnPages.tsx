/*
 * Declares the router state of the add-on request page, which receives the order object through
 * the transition's parameters and hands it to the view.
 */
import type { ReactStateDeclaration, Transition } from '@uirouter/react';
import type { Order } from '../../../shared/records/order';
import { pageView } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { texts } from '../../account/orders/texts';
import { AddOnPage } from './AddOnPage';

const HISTORY = 'main.account.orderHistory';

/** Page for requesting more products for a placed order. */
const addOnPages = (services: Services): ReactStateDeclaration[] => {
  const { rootScope, router, titleService } = services;
  const orderOf = (transition: Transition): Partial<Order> => transition.params().order;
  return [
    {
      name: 'orderAddOn',
      // An order without an id leads to the order history, and one that accepts no more items
      // leads to its own page. Returning undefined lets the transition continue.
      redirectTo: (transition) => {
        const { can_add_items, id } = orderOf(transition);
        if (!id) return router.stateService.target(HISTORY);
        return can_add_items ? undefined : router.stateService.target(`${HISTORY}.order`, { id });
      },
      onEnter: () => {
        rootScope.showOverflow = true;
        void titleService.setTitle(texts.orderAddOn.addOnRequest);
      },
      // Undoes both changes of `onEnter`; otherwise the next page would keep the overflow and the
      // title.
      onExit: () => {
        rootScope.showOverflow = false;
        void titleService.resetTitle();
      },
      ...pageView(AddOnPage, { order: (transition) => orderOf(transition) as Order }),
    },
  ];
};

export default addOnPages;
