/*
 * Decides where an order or receipt opens and takes the shopper there. `viewOrder` uses the shop's
 * own pages unless the record is a hosted order with a redirect id; then `redirectToHostedOrder`
 * tries the hosted page and reports whether the shopper is being sent on.
 */
import { API_ERROR_CODES, readApiError } from '../../../platform/http/apiFailure';
import type { Query } from '../../../platform/http/path';
import type { OrderListItem } from '../../../shared/records/order';
import type { Services } from '../../../shell/services';
import { texts } from '../../../shell/texts';
import { LOGIN_CONTEXTS } from '../login/loginContexts';
import { openHostedOrder, showHostedOrderError } from './openHostedOrder';

export type ViewedRecord = Pick<OrderListItem, 'id'> & {
  type?: 'order' | 'purchase';
} & Partial<Pick<OrderListItem, 'fulfillment_type' | 'order_reference' | 'tl_order_redirect_id'>>;

const HISTORY = 'main.account.orderHistory';

/** Opens an order or a receipt, on the shop's pages or on Trellisco's. */
export async function viewOrder(services: Services, record: ViewedRecord) {
  const { config, router } = services;
  const { id, type, fulfillment_type = '', order_reference, tl_order_redirect_id } = record;
  // The cast only satisfies the type. A fulfillment type without an entry gives `undefined`, and
  // the order opens on the shop's page.
  const mode: { fulfilledByTrellisco?: boolean } | undefined = config.shoppingSelector[fulfillment_type as 'pickup'];
  const isHosted = type !== 'purchase' && config.oneCart.enabled && mode?.fulfilledByTrellisco;
  if (!isHosted || !tl_order_redirect_id) {
    // Only 'purchase' leads to the receipt; a record without a type is treated as an order.
    await router.stateService.go(`${HISTORY}.${type === 'purchase' ? type : 'order'}`, { id });
    return;
  }
  const isRedirected = await redirectToHostedOrder(services, tl_order_redirect_id, {}, order_reference);
  // After a failure the shopper should end up on the order history, unless that is the current
  // state already.
  if (!isRedirected && router.globals.current.name !== HISTORY) await router.stateService.go(HISTORY);
}

/** Resolves to true if the page redirects to Trellisco's order page or to the login that this requires. */
export async function redirectToHostedOrder(services: Services, id: string, query: Query = {}, reference?: string) {
  const { legacyStorage, registrationService, rootScope } = services;
  try {
    await rootScope.withLoadingBar(openHostedOrder(services, id, query, reference));
    return true;
  } catch (failure) {
    if (readApiError(failure).error === API_ERROR_CODES.PII_UNAUTHORIZED) {
      // Saves the id and query before the login starts, as the login may leave this page.
      legacyStorage.setItem('tlOrderId', id);
      legacyStorage.setItem('tlOrderQuery', query);
      const loginContext = LOGIN_CONTEXTS.REDIRECT_ONECART_ORDER_STATUS;
      // Not awaited: the result is true as soon as the login is prompted, and a login that is
      // rejected is ignored.
      registrationService.promptLogin({ state: HISTORY, error: texts.loginToContinue, loginContext }).catch(() => {});
      return true;
    }
    showHostedOrderError(services, failure);
    return false;
  }
}
