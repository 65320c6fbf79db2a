import { plainText } from '../../../shared/markup/plainText';
import { toCents } from '../../../shared/records/money';
import type { Services } from '../../../shell/services';
import { LoyaltyService } from '../../loyalty/loyaltyService';
import { type Amounts, OrderFeesService } from './orderFeesService';
import {
  createLine,
  createTotalsLines,
  getTotalParts,
  type OrderTotalsLine,
  omitZeros,
  separate,
  type Totals,
  type TotalsLines,
  type ValueLine,
} from './orderTotalsLine';
import { texts } from './texts';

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

const createRewardLines = ({ get }: Services, { reward_discounts }: Totals) =>
  get(LoyaltyService)
    .getVisibleRewards(reward_discounts)
    .map(({ altLabel, amount, primaryInfo }) => createLine(altLabel, amount, plainText(primaryInfo)));

/** Also for the totals of an order, which are returned with `fees`. */
export function createCartLines(services: Services, totals: Totals, fulfillmentType = ''): TotalsLines {
  const { additional_fees, fees } = totals;
  return createTotalsLines(
    totals,
    createRewardLines(services, totals),
    services.get(OrderFeesService).formattedFees([additional_fees as Amounts, fees, totals], fulfillmentType),
  );
}

/** Returns the lines of the order summary, without tip and total. Taxes and fees are known after the validation. */
export function getCartSummaryLines(
  services: Services,
  fulfillmentType: string,
  isCartValidated: boolean,
): OrderTotalsLine[] {
  const { cartService, config } = services;
  const lines = createCartLines(services, getCartAmounts(services), fulfillmentType);
  const { credits, fees, itemTotal, offers, rewards, tax } = lines;
  if (cartService.isCartBelowMin()) return [itemTotal];
  const alwaysShown = [itemTotal, ...(config.showOfferDiscountAndCreditsApplied ? [credits, offers] : [])];
  return [
    // The item total of a cart includes subscriptions.
    ...omitZeros(getTotalParts(lines, 'rewards', 'tip', 'subscription', 'tax', 'fees'), alwaysShown),
    ...separate(rewards),
    ...(isCartValidated ? [tax, ...separate(fees)] : []),
  ];
}

/** Returns the discounts that `shownTotal` of the cart includes. */
export function getShownDiscounts(services: Services): ValueLine[] {
  const { cartService } = services;
  const rewards = createRewardLines(services, cartService.getCartTotals());
  const rewardCents = rewards.reduce((sum, { value }) => sum + toCents(value), 0);
  const offers = createLine(texts.totalOfferDiscount, -cartService.shownDiscount - rewardCents / 100);
  return [offers, ...rewards].filter(({ value }) => toCents(value) < 0);
}
