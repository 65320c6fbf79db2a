/*
 * Cancels a placed order and then brings the page, the cart and the focus in line with it. If the
 * response gets lost, the order is fetched to see whether the cancellation took effect. Failures
 * go to `handleFailure()`, which shows a message and reloads the page, or stays silent. After
 * success, the refreshed cart decides between ending the order edit mode and reloading the page,
 * and the cart is synced last.
 */
import { API_ERROR_CODES, readApiError } from '../../../../platform/http/apiFailure';
import { recoverLostResponse } from '../../../../platform/http/lostResponses';
import { getFormError } from '../../../../shared/forms/errorText';
import { sameId } from '../../../../shared/records/common';
import type { Order } from '../../../../shared/records/order';
import { focusRegion } from '../../../../shared/util/pageTools';
import type { Services } from '../../../../shell/services';
import { Orders } from '../orders';
import { texts as trackerTexts } from '../tracker/texts';
import { reloadOrderPage } from './reloadOrderPage';
import { texts } from './texts';

/** Cancels an order and reloads its page. */
export async function cancelOrder(services: Services, order: Order) {
  const { cartService, cartStoreService: cart, get } = services;
  const orders = get(Orders);
  // Only the status 'cancelled' proves that the cancellation got through; undefined means that it
  // didn't.
  async function findCancelled() {
    const current = await orders.fetch(order.id, true);
    return current.status === 'cancelled' ? current : undefined;
  }
  try {
    await recoverLostResponse<unknown>(orders.cancel(order), findCancelled);
  } catch (failure) {
    // The cart is left alone after a failure, since an order that still exists may go on being
    // edited.
    return handleFailure(services, order, failure);
  }
  // Another device may be editing the order in the cart.
  await cart.getShoppingList(true).catch(() => {});
  // The refreshed cart tells whether this order is being edited. If the refresh has failed, the
  // fields known so far decide.
  if (sameId(cart.fields?.order?.id, order.id)) await cartService.cancelOrderModification();
  else {
    await reloadOrderPage(services, order);
    // The focused button is removed: focuses the new status, so that screen readers announce it.
    if (!document.activeElement?.closest('[role="dialog"], input, textarea'))
      focusRegion(document.querySelector<HTMLElement>('.order-page .order-track-panel h2'));
  }
  await cartService.sync();
}

/**
 * The check for a late cancellation comes first, because it replaces the server's text with a
 * better explanation. Without any text there is nothing to show, and the page isn't reloaded
 * either.
 */
async function handleFailure(services: Services, order: Order, failure: unknown) {
  const text = getFormError(services, failure);
  if (isTooLate(failure)) await showTooLateMessage(services, order);
  else if (text) await services.errorModalService.showMessage(text);
  else return;
  await reloadOrderPage(services, order);
}

/** True if the store has already started to process the order. */
function isTooLate(failure: unknown) {
  const { data, error, message } = readApiError(failure);
  // A code inside `data` wins over the outer one. A response with just `error: 40301` falls back
  // to that number.
  const code = (data as { error_code?: number } | undefined)?.error_code ?? error;
  return message === 'Connect::TooLateError' || code === API_ERROR_CODES.EXT_FULFILLMENT_PROVIDER_ERROR;
}

async function showTooLateMessage({ auth, config, errorModalService, utilService }: Services, { ext_data }: Order) {
  const { ok, orderModificationTooLate } = texts;
  const { viewOrderProgressButton } = trackerTexts.orderTracker.orderStatus;
  const url = ext_data?.trellisco_order_url;
  // The second button needs the setting, a context other than 'instore' and a URL; if one is
  // missing, the message has a single button.
  const hasProgressPage = config.orderHistoryView.showOrderTracker && auth.getContext().intent !== 'instore' && url;
  let isProgressRequested = false;
  // Only notes the wish. The link is opened after the dialog has ended, and a rejected dialog
  // promise counts as an end too.
  const options = { onDismiss: () => (isProgressRequested = true) };
  await errorModalService
    .open(orderModificationTooLate, ok, hasProgressPage && viewOrderProgressButton, undefined, options)
    .catch(() => {});
  if (isProgressRequested && url) utilService.openExtLink(url);
}
