import type { ReactStateDeclaration, TargetState, Transition } from '@uirouter/react';
import { sameId } from '../../../shared/records/common';
import type { Order } from '../../../shared/records/order';
import { getResolved, pageView } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { replaceUrl } from '../../../shell/urls';
import { AddItemsPage } from '../../cart/addOn/AddItemsPage';
import { APPEND_STATE } from '../../cart/addOn/addingItems';
import { OrderEditTab } from '../../cart/flows/orderEditTab';
import { accountPage } from '../frame/accountPage';
import { groupLines } from './details/lineGroups';
import { OrderPage } from './details/OrderPage';
import { EditPage } from './edit/EditPage';
import { OrderEdit } from './edit/orderEdit';
import { texts as editing } from './edit/texts';
import { OrderHistoryPage } from './history/OrderHistoryPage';
import { Orders } from './orders';
import { PurchasePage } from './purchase/PurchasePage';
import { texts } from './texts';
import { redirectToHostedOrder } from './viewOrder';

const HISTORY = 'main.account.orderHistory';
const ORDER = `${HISTORY}.order`;
const EDIT = `${ORDER}.edit`;

/** The pages of orders and receipts. */
const orderPages = (services: Services): ReactStateDeclaration[] => {
  const orders = services.get(Orders);
  const { accountDetails, inStorePurchases, onlineOrderHistory, orderDetails, orderHistory, purchaseDetails } = texts;
  const accountBreadcrumb = { label: accountDetails };
  const breadcrumbsTo = (label: string, state?: string) => [
    accountBreadcrumb,
    { label: orderHistory, state: HISTORY },
    { label, state },
  ];
  return [
    {
      name: HISTORY,
      data: { title: onlineOrderHistory, breadcrumbs: [accountBreadcrumb, { label: orderHistory }] },
      redirectTo: (transition) => restoreHistoryPage(services, transition),
      ...accountPage(OrderHistoryPage),
    },
    {
      name: ORDER,
      data: { title: orderHistory, breadcrumbs: breadcrumbsTo(orderDetails) },
      ...accountPage(OrderPage, {
        order: (transition) => orders.fetch(transition.params().id),
        groups: async (transition) => groupLines(services, await getResolved<Order>(transition, 'order')),
        message: (transition) => transition.params().message,
        error: (transition) => transition.params().error,
      }),
      onEnter: (transition) => {
        const { items = [] }: Order = transition.injector().get('order');
        const [group] = services.config.oneCart.enabled ? items : [];
        return group && openHostedOrderFromUrl(services, transition, group.tl_order_redirect_id);
      },
    },
    {
      name: EDIT,
      data: {
        title: orderHistory,
        breadcrumbs: [...breadcrumbsTo(orderDetails, ORDER), { label: texts.orderEditItems }],
      },
      ...accountPage(EditPage, { edit: (transition) => createOrderEdit(services, transition) }),
      onExit: (transition) => {
        // What is left to look for more goods is gone on with by the next editor alone, which may wait for a connection.
        const comesBack = transition.entering().some(({ name }) => name === EDIT) || isAddingItems(services);
        if (!comesBack && !services.offline.isOffline) orders.orderEditItemStash = undefined;
      },
    },
    {
      name: APPEND_STATE,
      data: { title: editing.addItemsToOrder },
      redirectTo: () =>
        orders.orderEditItemStash && services.config.orderHistoryView.useItemEditAddFlow ? undefined : EDIT,
      ...pageView(
        AddItemsPage,
        { order: async (transition) => (await getResolved<OrderEdit>(transition, 'edit')).order },
        'fixed-content@',
      ),
      onExit: (transition) => {
        transition.promise.then(
          () => endAddingItems(services),
          () => {},
        );
      },
    },
    {
      name: `${HISTORY}.purchase`,
      data: { title: inStorePurchases, breadcrumbs: breadcrumbsTo(purchaseDetails) },
      ...accountPage(PurchasePage, { purchase: (transition) => orders.fetchPurchase(transition.params().id) }),
    },
    {
      name: 'main.account.ordertl',
      data: { breadcrumbs: [accountBreadcrumb, { label: orderHistory }] },
      onEnter: (transition) => {
        const { id, add_to_order } = transition.params();
        return openHostedOrderFromUrl(services, transition, id, add_to_order ? { add_to_order: '' } : {});
      },
    },
  ];
};

const isAddingItems = ({ cartService, get, rootScope }: Services) =>
  rootScope.modifyingOrder && get(OrderEditTab).isActive && !cartService.isCancellingOrderModification;

/** Whoever leaves by another way than the page's own has given up adding: he is taken back to the editor. */
function endAddingItems(services: Services) {
  if (!isAddingItems(services)) return;
  const { cartService, rootScope } = services;
  rootScope.isRedirecting = true;
  cartService.cancelOrderModification(EDIT).catch(() => {
    rootScope.isRedirecting = false;
  });
}

/** The order as it was placed, with the lines that the shopper has left to look for more goods or to sign in. */
async function createOrderEdit(services: Services, transition: Transition) {
  const { id } = transition.params();
  const orders = services.get(Orders);
  const { orderEditItemStash: left } = orders;
  const stash = sameId(left?.order.id, id) ? left : undefined;
  orders.orderEditItemStash = undefined;
  try {
    const [order, categories] = await Promise.all([
      orders.fetchToEdit(id),
      services.catalogCategoriesService.fetchCategories().catch(() => []),
    ]);
    const edit = new OrderEdit(services, order, categories, stash);
    // As after a lost connection: the shopper is still looking for goods.
    if (transition.to().name === APPEND_STATE) edit.stashLines();
    return edit;
  } catch (failure) {
    orders.orderEditItemStash ??= stash;
    throw failure;
  }
}

/** The address doesn't name the page of the list: who goes back from an order finds the one that he came from. */
function restoreHistoryPage({ get, router }: Services, transition: Transition) {
  const { cursor } = get(Orders);
  const isReturning = transition.options().source === 'url' && transition.from().name?.startsWith(`${HISTORY}.`);
  if (!isReturning || !cursor || transition.params().cursor) return undefined;
  return router.stateService.target(HISTORY, { ...transition.params(), cursor });
}

/** Leads on to the maker's page of an order. Back from there the shopper finds his orders, never his way out. */
async function openHostedOrderFromUrl(
  services: Services,
  transition: Transition,
  id: string,
  query = {},
): Promise<TargetState | false> {
  const { mobileService, router } = services;
  // Who has just signed in elsewhere has no page of the shop behind him either.
  const isFirst = ['', 'socialSignOn'].includes(transition.from().name ?? '');
  if (isFirst) replaceUrl(router, router.stateService.href(HISTORY) ?? '/');
  const hasLeft = await redirectToHostedOrder(services, id, query);
  if (hasLeft && !isFirst && !mobileService.isMobileApp()) return false;
  // There the order may have changed.
  return router.stateService.target(HISTORY, {}, { reload: HISTORY });
}

export default orderPages;
