import type { Services } from '../../../../shell/services';
import { OrderFeesService } from '../../../checkout/money/orderFeesService';
import { type OrderTotalsLine, takenOff } from '../../../checkout/money/orderTotalsLine';
import { rewardLines, totalsLine } from '../details/orderTotals';
import type { OrderEdit } from './orderEdit';
import { texts } from './texts';

/** What the edited order would come to. Below the minimum it can't be had: only its goods are summed. */
export function editTotalsLines({ get }: Services, { isTotalBelowMin, order, totals }: OrderEdit): OrderTotalsLine[] {
  const goods = totalsLine(texts.itemTotal, totals.pre_discount_product_total);
  if (isTotalBelowMin) return goods;
  const fees = get(OrderFeesService).formattedFees([totals.fees, { ...totals }], order.fulfillment_type);
  const divider: OrderTotalsLine = { type: 'divider' };
  return [
    ...goods,
    ...totalsLine(texts.creditsApplied, takenOff(totals.credit_total)),
    ...totalsLine(texts.offerDiscount, takenOff(totals.offer_total)),
    ...rewardLines(totals),
    ...totalsLine(texts.tip, totals.tip_total),
    ...totalsLine(texts.subscriptionTotal, totals.subscription_total),
    ...totalsLine(texts.tax, totals.tax_total),
    ...(fees.length ? [divider, ...fees, divider] : []),
    ...totalsLine(texts.total, totals.total),
  ];
}
