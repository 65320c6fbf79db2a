import { reaction } from 'mobx';
import type { Id } from '../../../shared/records/common';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { getCartInstanceId } from '../../cart/core/optimisticList';
import { texts as selectorTexts } from '../../context/selector/texts';
import { CheckoutService } from '../core/checkoutService';
import { texts } from './texts';

/**
 * Handles order edit mode starting or ending on another device while the checkout is open: shows a message and leads to
 * the order that the shopper wanted to edit. Returns a function that stops it.
 */
export function watchEditedOrder(services: Services) {
  const { cartService } = services;
  /** Id of the cart with the edited order, `null` for the regular cart, `undefined` before the cart is loaded. */
  let initialCart: string | null | undefined;
  let orderId: Id | undefined;
  return reaction(
    () => cartService.cart && (cartService.getCartOrder() ? getCartInstanceId(cartService.cart) : null),
    (cart) => {
      if (initialCart === undefined) {
        initialCart = cart;
        orderId = cartService.getCartOrder()?.id;
      } else if (cart !== undefined && cart !== initialCart) void showEditedOrderChange(services, orderId);
    },
    { fireImmediately: true },
  );
}

async function showEditedOrderChange({ cartService, errorModalService, get, router }: Services, orderId?: Id) {
  if (get(CheckoutService).isPlacingOrder || cartService.isCancellingOrderModification) return;
  const message = orderId ? texts.orderChangeOver : selectorTexts.orderIsChanged;
  await succeeds(errorModalService.open(message, texts.ok));
  if (orderId) await router.stateService.go('main.account.orderHistory.order', { id: orderId }).catch(() => {});
}
