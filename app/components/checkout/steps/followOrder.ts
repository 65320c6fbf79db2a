import { reaction } from 'mobx';
import type { Id } from '../../../shared/records/common';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { ChangingTab } from '../../cart/flows/changingTab';
import { texts as selector } from '../../context/selector/texts';
import { CheckoutService } from '../core/checkoutService';
import { texts } from './texts';

/**
 * The checkout is about what is in the cart. Another device may end the change of an order meanwhile, or begin one: then
 * the shopper is told, and led to the order that he has come for. Returns what ends it.
 */
export function followOrder(services: Services) {
  const { cartService } = services;
  /** Null for his own cart; nothing before that is there. */
  let wanted: Id | null | undefined;
  return reaction(
    () => cartService.cart && (cartService.getCartOrder()?.id ?? null),
    (order) => {
      if (wanted === undefined) wanted = order;
      else if (order !== undefined && order !== wanted) void tell(services, wanted);
    },
    { fireImmediately: true },
  );
}

async function tell({ cartService, errorModalService, get, router }: Services, wanted: Id | null) {
  if (get(CheckoutService).isPlacingOrder || cartService.isCancellingOrderModification) return;
  const message = wanted ? texts.orderChangeOver : selector.orderIsChanged;
  await succeeds(errorModalService.open(message, texts.ok));
  if (!wanted) return;
  // Whoever leaves these pages ends what was begun here, not what another device is at.
  get(ChangingTab).end();
  await router.stateService.go('main.account.orderHistory.order', { id: wanted }).catch(() => {});
}
