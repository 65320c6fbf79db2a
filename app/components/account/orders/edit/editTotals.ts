import type { Services } from '../../../../shell/services';
import { omitZeros, separate } from '../../../checkout/money/orderTotalsLine';
import { createOrderLines } from '../details/orderTotals';
import type { OrderEdit } from './orderEdit';

/** Totals of the edited order. Below the minimum only the item total is shown, because the order can't be saved. */
export function getEditTotalsLines(services: Services, { isTotalBelowMin, order, totals }: OrderEdit) {
  const { fulfillment_type } = order;
  const lines = createOrderLines(services, { estimated_totals: totals, fulfillment_type });
  const { credits, fees, itemTotal, offers, rewards, subscription, tax, tip, total } = lines;
  if (isTotalBelowMin) return omitZeros([itemTotal]);
  return [
    ...omitZeros([itemTotal, credits, offers, ...rewards, tip, subscription, tax]),
    ...separate(fees),
    ...omitZeros([total]),
  ];
}
