import type { Order, OrderTotals } from '../../../../shared/records/order';
import type { Services } from '../../../../shell/services';
import { OrderFeesService } from '../../../checkout/money/orderFeesService';
import {
  createDiscountLine,
  createTotalsLines,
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
  return {
    ...createTotalsLines(totals),
    rewards: Object.entries(rewards).map(([name, amount]) =>
      createDiscountLine(loyaltyTexts.rewards[name]?.label ?? name, amount),
    ),
    fees: get(OrderFeesService).formattedFees(
      [final_totals?.fees, estimated_totals?.fees, { ...final_totals }, { ...estimated_totals }],
      fulfillment_type,
    ),
  };
}

/** Returns the lines that the pages of orders and receipts show above the total. */
export function getTotalParts(lines: TotalsLines): ValueLine[] {
  const { credits, fees, itemTotal, offers, refund, rewards, subscription, tax, tip } = lines;
  const subtotal = { ...itemTotal, label: texts.subtotal };
  return omitZeros([subtotal, credits, offers, refund, ...rewards, tip, subscription, tax, ...fees]);
}

/** Returns the lines of the order page: only the total for orders without `fulfillment_type`. */
export function getOrderTotalsLines(services: Services, order: Order): ValueLine[] {
  const lines = createOrderLines(services, order);
  return omitZeros([...(order.fulfillment_type ? getTotalParts(lines) : []), lines.total]);
}
