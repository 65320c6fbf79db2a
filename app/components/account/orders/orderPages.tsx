import type { ReactStateDeclaration, TargetState, Transition } from '@uirouter/react';
import { sameId } from '../../../shared/records/common';
import type { Order } from '../../../shared/records/order';
import { withFallback } from '../../../shared/util/withFallback';
import { getResolved, pageView } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { replaceUrl } from '../../../shell/urls';
import { AddItemsPage } from '../../cart/addOn/AddItemsPage';
import { APPEND_STATE, EDIT_STATE } from '../../cart/addOn/addingItems';
import { OrderEditTab } from '../../cart/flows/orderEditTab';
import { accountPage } from '../frame/accountPage';
import { groupLines } from './details/lineGroups';
import { OrderPage } from './details/OrderPage';
import { EditPage } from './edit/EditPage';
import { OrderEdit } from './edit/orderEdit';
import { texts as editTexts } from './edit/texts';
import { OrderHistoryPage } from './history/OrderHistoryPage';
import { Orders } from './orders';
import { PurchasePage } from './purchase/PurchasePage';
import { texts } from './texts';
import { redirectToHostedOrder } from './viewOrder';

const HISTORY = 'main.account.orderHistory';
const ORDER = `${HISTORY}.order`;

/** States of orders and receipts. */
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
      redirectTo: (transition) => reloadAfterEdit(services, transition),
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
      name: EDIT_STATE,
      data: {
        title: orderHistory,
        breadcrumbs: [...breadcrumbsTo(orderDetails, ORDER), { label: texts.orderEditItems }],
      },
      ...accountPage(EditPage, { edit: (transition) => createOrderEdit(services, transition) }),
      onExit: (transition) => {
        // Keeps the stash only for the next editor of the order: after adding items, a reload or a connection loss.
        const keepsStash = transition.entering().some(({ name }) => name === EDIT_STATE) || isAddingItems(services);
        if (!keepsStash && !services.offline.isOffline) orders.orderEditItemStash = undefined;
      },
    },
    {
      name: APPEND_STATE,
      data: { title: editTexts.addItemsToOrder },
      redirectTo: () =>
        orders.orderEditItemStash && services.config.orderHistoryView.useItemEditAddFlow ? undefined : EDIT_STATE,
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

/**
 * If the shopper leaves the add-items page without its buttons, cancels the order edit mode and returns to the editor.
 */
function endAddingItems(services: Services) {
  if (!isAddingItems(services)) return;
  const { cartService, rootScope } = services;
  rootScope.isRedirecting = true;
  cartService.cancelOrderModification(EDIT_STATE).catch(() => {
    rootScope.isRedirecting = false;
  });
}

/** Creates the editor with the current order and the stashed changes. */
async function createOrderEdit(services: Services, transition: Transition) {
  const { id } = transition.params();
  const orders = services.get(Orders);
  const { orderEditItemStash: stored } = orders;
  const stash = sameId(stored?.order.id, id) ? stored : undefined;
  orders.orderEditItemStash = undefined;
  try {
    const [order, categories] = await Promise.all([
      orders.fetchToEdit(id),
      withFallback(services.catalogCategoriesService.fetchCategories(), []),
    ]);
    const edit = new OrderEdit(services, order, categories, stash);
    // The add-items page is entered again after a reload or a connection loss: keeps the stash for the next editor.
    if (transition.to().name === APPEND_STATE) edit.stashLines();
    return edit;
  } catch (failure) {
    orders.orderEditItemStash ??= stash;
    throw failure;
  }
}

/** Restores the page of the list after Back from an order, because the URL doesn't contain the cursor. */
function restoreHistoryPage({ get, router }: Services, transition: Transition) {
  const { cursor } = get(Orders);
  const isReturning = transition.options().source === 'url' && transition.from().name?.startsWith(`${HISTORY}.`);
  if (!isReturning || !cursor || transition.params().cursor) return undefined;
  return router.stateService.target(HISTORY, { ...transition.params(), cursor });
}

/**
 * Reloads the order after the editor was left without its buttons. The editor is a child state, so the order from before
 * the edit would be shown otherwise.
 */
function reloadAfterEdit({ router }: Services, transition: Transition) {
  const isRetained = transition.retained().some(({ name }) => name === ORDER);
  if (!isRetained || transition.from().name === ORDER) return undefined;
  return router.stateService.target(ORDER, { ...transition.params(), message: null, error: null }, { reload: ORDER });
}

/**
 * Redirects from a URL of the shop to the order on Trellisco's pages. The history is the page behind it, so that Back
 * doesn't redirect again.
 */
async function openHostedOrderFromUrl(
  services: Services,
  transition: Transition,
  id: string,
  query = {},
): Promise<TargetState | false> {
  const { mobileService, router } = services;
  // After a login at an identity provider there is no previous page either.
  const isFirst = ['', 'socialSignOn'].includes(transition.from().name ?? '');
  if (isFirst) replaceUrl(router, router.stateService.href(HISTORY) ?? '/');
  const isRedirected = await redirectToHostedOrder(services, id, query);
  if (isRedirected && !isFirst && !mobileService.isMobileApp()) return false;
  // Reloads the history, because the order may have changed on Trellisco's pages.
  return router.stateService.target(HISTORY, {}, { reload: HISTORY });
}

export default orderPages;
