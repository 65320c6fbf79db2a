/*
 * Turns a placed order into plain callbacks for cancelling it, modifying it or going back to its
 * checkout. The hook starts async work without handing out a promise, so a rejection, including
 * that of a dialog, ends here and the caller only sees `cancellingOrder`. Modifying and jumping to
 * the checkout are module functions that take the services as an argument, because they need no
 * component state.
 */
import { useState } from 'react';
import { withPageOverlay } from '../../../../shared/modals/pageOverlay';
import { sameId } from '../../../../shared/records/common';
import type { Order } from '../../../../shared/records/order';
import { type Services, useServices } from '../../../../shell/services';
import { Orders } from '../orders';
import { CancelOrderDialog } from './CancelOrderDialog';
import { cancelOrder } from './cancelOrder';
import { type CheckoutStep, openCheckoutStep } from './openCheckoutStep';
import { reloadOrderPage } from './reloadOrderPage';
import { texts } from './texts';

/** Actions of a placed order. */
export interface OrderActions {
  /** True while the cancellation is pending. */
  cancellingOrder: boolean;
  cancelOrder: () => void;
  /** Asks for confirmation and offers to change the order instead. */
  cancelOrModifyOrder: () => void;
  /**
   * Warns about unavailable items first, then leads to the edit page or hands the order to the
   * cart, depending on `useItemEditFlow`.
   */
  modifyOrder: () => void;
  jumpToCheckout: (step: CheckoutStep) => void;
}

export function useOrderActions(order: Order): OrderActions {
  const services = useServices();
  const [cancellingOrder, setCancelling] = useState(false);
  const { config, errorModalService } = services;

  // The inner `catch` lets the last line run after a failure too. Without it a rejected request
  // would leave the flag true.
  async function removeOrder() {
    setCancelling(true);
    await cancelOrder(services, order).catch(() => {});
    setCancelling(false);
  }

  const modify = () => void modifyOrder(services, order).catch(() => {});

  return {
    cancellingOrder,
    cancelOrder: () => {
      const { no, orderCancellationConfirmation, yes } = texts;
      // Removal starts only once the dialog resolves. The empty second handler absorbs its
      // rejection.
      errorModalService.open(orderCancellationConfirmation, yes, no, texts.cancelOrder).then(
        () => void removeOrder(),
        () => {},
      );
    },
    cancelOrModifyOrder: () => {
      const { cancelOrderModal, orderHistoryView } = texts;
      const { useItemEditFlow } = config.orderHistoryView;
      // Passes `removeOrder` rather than the `cancelOrder` action, which would open a second
      // confirmation.
      errorModalService.openCustom(() => CancelOrderDialog, {
        removeOrder: () => void removeOrder(),
        doModifyImmediately: modify,
        secondaryButtonLabel: useItemEditFlow ? orderHistoryView.editItems : cancelOrderModal.modifyOrder,
      });
    },
    modifyOrder: modify,
    jumpToCheckout: (step) =>
      void withPageOverlay(services, texts.openingOrder, jumpToCheckout(services, order, step)).catch(() => {}),
  };
}

async function modifyOrder(services: Services, order: Order) {
  const { cartService, config, errorModalService, router } = services;
  const { cancel, orderModItemsUnavailableWarning } = texts;
  // Only a status of exactly `false` counts. Lines without a product or status yield an empty
  // array, which `flatMap` drops: Milk (false) and Bread (true) give `['Milk']`.
  const unavailable = order.order_items.flatMap(({ store_product }) =>
    store_product?.status === false ? store_product.name : [],
  );
  // A rejected dialog throws here, so neither the edit page nor the cart is reached.
  if (unavailable.length)
    await errorModalService.open(`${orderModItemsUnavailableWarning} ${unavailable}`, texts.continue, cancel);
  if (config.orderHistoryView.useItemEditFlow)
    await router.stateService.go('main.account.orderHistory.order.edit', { id: order.id });
  else await cartService.modifyOrder(order);
}

/** Opens this step of the checkout in order edit mode. */
async function jumpToCheckout(services: Services, order: Order, initialStep: CheckoutStep) {
  const { cartService, cartStoreService, get, router } = services;
  // Taken before the request, to compare with the page that is open afterwards.
  const { current } = router.globals;
  // `main.checkout` covers all checkout pages, because an external payment returns to others of them.
  await cartService.enterModifyState(order, false, 'main.checkout');
  // The cart must now hold this order. If not, edit mode was not entered and the checkout must not
  // open.
  if (!sameId(cartStoreService.fields?.order?.id, order.id)) {
    // Another device may have cancelled the order.
    const { can_modify } = await get(Orders).fetch(order.id, true);
    if (!can_modify) await reloadOrderPage(services, order);
    return;
  }
  // The shopper has navigated to another page while the request was pending.
  if (router.globals.current !== current) return cartService.cancelOrderModification(null);
  await openCheckoutStep(services, order, initialStep);
}
