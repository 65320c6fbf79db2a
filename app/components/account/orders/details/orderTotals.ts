import { toCents } from '../../../../shared/records/money';
import type { Order, OrderTotals } from '../../../../shared/records/order';
import type { Services } from '../../../../shell/services';
import { OrderFeesService } from '../../../checkout/money/orderFeesService';
import { line, type OrderTotalsLine, takenOff } from '../../../checkout/money/orderTotalsLine';
import { texts as loyalty } from '../../../loyalty/rewardTexts';
import { texts } from '../texts';

/** Nothing for an amount of 0. */
export const totalsLine = (label: string, value: string | number = 0): OrderTotalsLine[] =>
  toCents(value) ? [line(label, value)] : [];

/** What an order has cost, or will cost. Lines without an amount are left out. */
export function orderTotalsLines({ get }: Services, order: Order): OrderTotalsLine[] {
  const { estimated_totals, final_totals, fulfillment_type } = order;
  const totals: Partial<OrderTotals> = final_totals ?? estimated_totals ?? {};
  const rewards = Object.entries(estimated_totals?.reward_discounts ?? {}).map(([name, amount]) => ({
    label: loyalty.rewards[name]?.label ?? name,
    value: takenOff(String(amount)),
  }));
  const fees = get(OrderFeesService).formattedFees(
    [final_totals?.fees, estimated_totals?.fees, { ...final_totals }, { ...estimated_totals }],
    fulfillment_type,
  );
  return [
    ...totalsLine(texts.subtotal, totals.pre_discount_product_total),
    ...totalsLine(texts.creditsApplied, takenOff(totals.credit_total)),
    ...totalsLine(texts.offerDiscount, takenOff(totals.offer_total)),
    ...(final_totals && toCents(final_totals.refund_total) > 0
      ? totalsLine(texts.refundTotal, final_totals.refund_total)
      : []),
    ...rewards.flatMap(({ label, value }) => totalsLine(label, value)),
    ...totalsLine(texts.tip, totals.tip_total),
    ...totalsLine(texts.subscriptionTotal, totals.subscription_total),
    ...totalsLine(texts.tax, totals.tax_total),
    ...fees,
    ...totalsLine(texts.total, totals.total),
  ];
}
