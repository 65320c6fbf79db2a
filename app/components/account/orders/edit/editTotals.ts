import type { Services } from '../../../../shell/services';
import { getTotalParts, omitZeros, separate } from '../../../checkout/money/orderTotalsLine';
import { createOrderLines } from '../details/orderTotals';
import type { OrderEdit } from './orderEdit';

/** Totals of the edited order. Below the minimum only the item total is shown, because the order can't be saved. */
export function getEditTotalsLines(services: Services, { isTotalBelowMin, order, totals }: OrderEdit) {
  const { fulfillment_type } = order;
  const lines = createOrderLines(services, { estimated_totals: totals, fulfillment_type });
  if (isTotalBelowMin) return omitZeros([lines.itemTotal]);
  return [...omitZeros(getTotalParts(lines, 'fees')), ...separate(lines.fees), ...omitZeros([lines.total])];
}
