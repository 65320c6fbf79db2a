import type { Services } from '../../../shell/services';
import { texts } from './texts';

/** Warns before the checkout about unclipped coupons that apply to the cart. */
export class CouponUnclippedModalService {
  constructor(private readonly services: Services) {}

  /** Resolves if the shopper wants to clip them. Rejects for an order without them, or if no coupon can be clipped. */
  async open(): Promise<void> {
    const { auth, config, userService } = this.services;
    const isRegistered = auth.user?.status !== 'trial';
    if (isRegistered && config.loyalty.disableAddCard && !userService.loyaltyCards.length)
      throw new Error('Coupons need a loyalty card');
    await this.services.modals.open(
      () => import('./UnclippedCouponsDialog').then((code) => code.UnclippedCouponsDialog),
      {},
      { keyboard: false, backdrop: 'static', size: 'sm', label: texts.unclippedCouponHeading },
    ).result;
  }
}
