import type { Services } from '../../../shell/services';
import { TlExpressModalService } from '../join/tlExpressModalService';
import { ExpressHeaderBanner } from './banner';
import { Membership } from './membership';

/** Set by each order, if the placement `firstOrder` is enabled. */
const FIRST_ORDER_KEY = 'express.placements.firstOrder';

/** Offers the membership once after the first order or the first login, and in the header. */
export async function showInitialOffers({ express, get, legacyStorage, router }: Services) {
  await get(Membership).getCurrentSubscription();
  const hasOrdered = legacyStorage.getItem(FIRST_ORDER_KEY) === true;
  const placement = (['firstOrder', 'firstLogin'] as const).find(
    (name) => (name === 'firstLogin' || hasOrdered) && express.shouldShowDynamicPlacement(name),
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
