import { plainText } from '../../../shared/markup/plainText';
import { type Decimal, toCents } from '../../../shared/records/money';
import type { Services } from '../../../shell/services';
import { LoyaltyService } from '../../loyalty/loyaltyService';
import { CheckoutService } from '../core/checkoutService';
import { type Amounts, OrderFeesService } from './orderFeesService';
import { createLine, type OrderTotalsLine, toDiscount } from './orderTotalsLine';
import { texts } from './texts';

/** Lines of the order summary, without the total. Taxes and fees are included after the cart was validated. */
export function getOrderTotalsLines(services: Services, fulfillmentType: string): OrderTotalsLine[] {
  const { cartService, config, get } = services;
  const { cart } = cartService;
  const totals = cartService.getCartTotals();
  const { pre_discount_product_total, reward_discounts } = totals;
  const lines = [createLine(texts.itemTotal, pre_discount_product_total)];
  if (cartService.isCartBelowMin()) return lines;

  const isShown = (amount?: Decimal) => config.showOfferDiscountAndCreditsApplied || toCents(amount) !== 0;
  if (isShown(cart?.credit_total)) lines.push(createLine(texts.creditsApplied, toDiscount(cart?.credit_total)));
  if (isShown(cart?.offer_total)) lines.push(createLine(texts.offerDiscount, toDiscount(cart?.offer_total)));
  const rewards = get(LoyaltyService).getVisibleRewards(reward_discounts);
  if (rewards.length) lines.push({ type: 'divider' });
  for (const { altLabel, amount, primaryInfo } of rewards)
    lines.push(createLine(altLabel, amount, plainText(primaryInfo)));

  if (!get(CheckoutService).isCartValidated) return lines;
  const amounts = { ...cart, ...totals };
  const fees = get(OrderFeesService).formattedFees([amounts.additional_fees as Amounts, amounts], fulfillmentType);
  return [
    ...lines,
    ...(rewards.length ? [{ type: 'divider' } as const] : []),
    createLine(texts.tax, cartService.getFinalTaxTotal()),
    { type: 'divider' },
    ...fees,
  ];
}
