import type { Services } from '../../../shell/services';
import { TlExpressModalService } from '../join/tlExpressModalService';
import { ExpressHeaderBanner } from './banner';
import { Membership } from './membership';

/** Set with every order, where the membership is offered after the first one. */
const FIRST_ORDER_KEY = 'express.placements.firstOrder';

/** Offers the membership once after the first order, else once after the first sign-in; and in the shop's header. */
export async function showInitialOffers({ express, get, legacyStorage, router }: Services) {
  await get(Membership).getCurrentSubscription();
  const hasOrdered = legacyStorage.getItem(FIRST_ORDER_KEY) === true;
  const placement = (['firstOrder', 'firstLogin'] as const).find(
    (one) => (one === 'firstLogin' || hasOrdered) && express.shouldShowDynamicPlacement(one),
  );
  const { current, transition } = router.globals;
  const isOnExpressPage = (transition?.to() ?? current).name === 'main.tlExpress';
  if (placement && !isOnExpressPage) {
    get(TlExpressModalService)
      .open()
      .catch(() => {});
    express.acknowledgePlacement(placement);
  }
  get(ExpressHeaderBanner);
}
