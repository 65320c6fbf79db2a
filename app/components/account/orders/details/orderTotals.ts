import { toCents } from '../../../../shared/records/money';
import type { Order, OrderTotals } from '../../../../shared/records/order';
import type { Services } from '../../../../shell/services';
import { OrderFeesService } from '../../../checkout/money/orderFeesService';
import { createLine, type OrderTotalsLine, toDiscount } from '../../../checkout/money/orderTotalsLine';
import { texts as loyalty } from '../../../loyalty/rewardTexts';
import { texts } from '../texts';

/** Returns an empty list for an amount of 0. */
export const createTotalsLine = (label: string, value: string | number = 0): OrderTotalsLine[] =>
  toCents(value) ? [createLine(label, value)] : [];

export const createRewardLines = ({ reward_discounts = {} }: Pick<Partial<OrderTotals>, 'reward_discounts'>) =>
  Object.entries(reward_discounts).flatMap(([name, amount]) =>
    createTotalsLine(loyalty.rewards[name]?.label ?? name, toDiscount(String(amount))),
  );

/** Totals of an order: final ones if available, else estimated ones. Lines with an amount of 0 are omitted. */
export function getOrderTotalsLines(services: Services, order: Order): OrderTotalsLine[] {
  const { total } = order.final_totals ?? order.estimated_totals ?? {};
  return [...getTotalParts(services, order), ...createTotalsLine(texts.total, total)];
}

/** Returns the lines that add up to the total. */
export function getTotalParts(
  { get }: Services,
  { estimated_totals, final_totals, fulfillment_type }: Partial<Order>,
): OrderTotalsLine[] {
  const totals: Partial<OrderTotals> = final_totals ?? estimated_totals ?? {};
  const fees = get(OrderFeesService).formattedFees(
    [final_totals?.fees, estimated_totals?.fees, { ...final_totals }, { ...estimated_totals }],
    fulfillment_type,
  );
  return [
    ...createTotalsLine(texts.subtotal, totals.pre_discount_product_total),
    ...createTotalsLine(texts.creditsApplied, toDiscount(totals.credit_total)),
    ...createTotalsLine(texts.offerDiscount, toDiscount(totals.offer_total)),
    ...createTotalsLine(texts.refundTotal, toDiscount(final_totals?.refund_total)),
    ...createRewardLines(totals.reward_discounts ? totals : { ...estimated_totals }),
    ...createTotalsLine(texts.tip, totals.tip_total),
    ...createTotalsLine(texts.subscriptionTotal, totals.subscription_total),
    ...createTotalsLine(texts.tax, totals.tax_total),
    ...fees,
  ];
}
