import type { Services } from '../../../shell/services';
import { texts } from './texts';

/** Warns, before the checkout, that the cart has earned coupons which are not clipped. */
export class CouponUnclippedModalService {
  constructor(private readonly services: Services) {}

  /** Resolves when the shopper wants to clip them, rejects when he goes on without. */
  open(): Promise<void> {
    return this.services.modals.open(
      () => import('./UnclippedCouponsWindow').then((code) => code.UnclippedCouponsWindow),
      {},
      { keyboard: false, backdrop: 'static', size: 'sm', label: texts.unclippedCouponHeading },
    ).result;
  }
}
