import type { Order, OrderTotals } from '../../../../shared/records/order';
import type { Services } from '../../../../shell/services';
import { OrderFeesService } from '../../../checkout/money/orderFeesService';
import {
  createDiscountLine,
  createTotalsLines,
  getTotalParts,
  omitZeros,
  type TotalsLines,
  type ValueLine,
} from '../../../checkout/money/orderTotalsLine';
import { texts as loyaltyTexts } from '../../../loyalty/rewardTexts';
import { texts } from '../texts';

interface OrderAmounts extends Partial<Pick<Order, 'fulfillment_type'>> {
  estimated_totals?: Partial<OrderTotals>;
  final_totals?: Partial<OrderTotals>;
}

/** Returns all lines of an order or receipt, with the final amounts if available, else the estimated ones. */
export function createOrderLines(
  { get }: Services,
  { estimated_totals, final_totals, fulfillment_type }: OrderAmounts,
): TotalsLines {
  const totals = final_totals ?? estimated_totals ?? {};
  const rewards = totals.reward_discounts ?? estimated_totals?.reward_discounts ?? {};
  return createTotalsLines(
    totals,
    Object.entries(rewards).map(([name, amount]) =>
      createDiscountLine(loyaltyTexts.rewards[name]?.label ?? name, amount),
    ),
    get(OrderFeesService).formattedFees(
      [final_totals?.fees, estimated_totals?.fees, { ...final_totals }, { ...estimated_totals }],
      fulfillment_type,
    ),
  );
}

/** Returns the lines of orders and receipts. */
export function getTotalsLines(lines: TotalsLines): ValueLine[] {
  const itemTotal = { ...lines.itemTotal, label: texts.subtotal };
  return [...omitZeros(getTotalParts({ ...lines, itemTotal })), lines.total];
}

/** Returns the lines of the order page: only the total for orders without `fulfillment_type`. */
export function getOrderPageLines(services: Services, order: Order): ValueLine[] {
  const lines = createOrderLines(services, order);
  return omitZeros(order.fulfillment_type ? getTotalsLines(lines) : [lines.total]);
}
