import type { Services } from '../../../../shell/services';
import { OrderFeesService } from '../../../checkout/money/orderFeesService';
import { type OrderTotalsLine, toDiscount } from '../../../checkout/money/orderTotalsLine';
import { createRewardLines, createTotalsLine } from '../details/orderTotals';
import type { OrderEdit } from './orderEdit';
import { texts } from './texts';

/** Totals of the edited order. Below the minimum only the item total is shown, because the order can't be saved. */
export function getEditTotalsLines(
  { get }: Services,
  { isTotalBelowMin, order, totals }: OrderEdit,
): OrderTotalsLine[] {
  const itemTotal = createTotalsLine(texts.itemTotal, totals.pre_discount_product_total);
  if (isTotalBelowMin) return itemTotal;
  const fees = get(OrderFeesService).formattedFees([totals.fees, { ...totals }], order.fulfillment_type);
  const divider: OrderTotalsLine = { type: 'divider' };
  return [
    ...itemTotal,
    ...createTotalsLine(texts.creditsApplied, toDiscount(totals.credit_total)),
    ...createTotalsLine(texts.offerDiscount, toDiscount(totals.offer_total)),
    ...createRewardLines(totals),
    ...createTotalsLine(texts.tip, totals.tip_total),
    ...createTotalsLine(texts.subscriptionTotal, totals.subscription_total),
    ...createTotalsLine(texts.tax, totals.tax_total),
    ...(fees.length ? [divider, ...fees, divider] : []),
    ...createTotalsLine(texts.total, totals.total),
  ];
}
