import { plainText } from '../../../shared/markup/plainText';
import type { Services } from '../../../shell/services';
import { LoyaltyService } from '../../loyalty/loyaltyService';
import { CheckoutService } from '../core/checkoutService';
import { type Amounts, OrderFeesService } from './orderFeesService';
import {
  createLine,
  createTotalsLines,
  type OrderTotalsLine,
  omitZeros,
  separate,
  type Totals,
  type TotalsLines,
} from './orderTotalsLine';

/** Returns the totals of the current cart type. Tax and total are those of the last validation. */
export function getCartAmounts({ cartService }: Services): Totals {
  const totals = cartService.getCartTotals();
  // Without products of this type the cart still has the totals of the other types.
  if (!Object.keys(totals).length) return {};
  return {
    ...cartService.fields,
    ...totals,
    tax_total: cartService.getFinalTaxTotal(),
    total: cartService.getCartFinalTotal(),
  };
}

/** Returns all lines of a cart. */
export function createCartLines({ get }: Services, totals: Totals, fulfillmentType = ''): TotalsLines {
  const rewards = get(LoyaltyService).getVisibleRewards(totals.reward_discounts);
  return {
    ...createTotalsLines(totals),
    rewards: rewards.map(({ altLabel, amount, primaryInfo }) => createLine(altLabel, amount, plainText(primaryInfo))),
    fees: get(OrderFeesService).formattedFees([totals.additional_fees as Amounts, totals], fulfillmentType),
  };
}

/**
 * Returns the lines of the order summary, without tip and total. Taxes and fees are included after the cart was
 * validated.
 */
export function getOrderTotalsLines(services: Services, fulfillmentType: string): OrderTotalsLine[] {
  const { cartService, config, get } = services;
  const lines = createCartLines(services, getCartAmounts(services), fulfillmentType);
  const { credits, fees, itemTotal, offers, rewards, tax } = lines;
  if (cartService.isCartBelowMin()) return [itemTotal];
  return [
    itemTotal,
    ...(config.showOfferDiscountAndCreditsApplied ? [credits, offers] : omitZeros([credits, offers])),
    ...separate(rewards),
    ...(get(CheckoutService).isCartValidated ? [tax, ...separate(fees)] : []),
  ];
}
