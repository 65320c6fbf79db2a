import { observer } from 'mobx-react-lite';
import { Markup } from '../../../shared/markup/Markup';
import type { Decimal } from '../../../shared/records/money';
import { type Services, useServices } from '../../../shell/services';
import { createCartLines } from './cartTotalsLines';
import { OrderTotals } from './OrderTotals';
import { getTextByKey } from './orderFeesService';
import { createLine, type OrderTotalsLine, omitZeros, type Totals } from './orderTotalsLine';
import { texts } from './texts';

interface CartTotalsProps {
  cssClass?: string;
  /** Of a cart or an order. */
  cartTotals: Totals | undefined;
  /** False as long as taxes and fees are unknown. */
  showFees: boolean;
}

/** Totals of a cart or an order, for the old checkout. */
export const CartTotals = observer(function CartTotals({ cssClass = '', cartTotals = {}, showFees }: CartTotalsProps) {
  const services = useServices();
  const { intent } = services.auth.getContext();
  const notes = [texts.intentTotalsNote[intent ?? ''], texts.totalsNote];
  return (
    <div className={`cart-totals ${cssClass}`}>
      <OrderTotals boldLabels lineItems={getLines(services, cartTotals, showFees)} />
      {notes.map((note) => note && <Markup key={note} html={note} />)}
    </div>
  );
});

const isCharged = (amount?: Decimal | null) => Boolean(amount) && amount !== '0';

function getLines(services: Services, totals: Totals, showFees: boolean): OrderTotalsLine[] {
  const { config } = services;
  const { delivery_fee, offer_total, pickup_fee, product_total, tip_total } = totals;
  // Orders return them as `fees`.
  const additional = (typeof totals.additional_fees === 'object' ? totals.additional_fees : totals.fees) ?? {};
  const hasOnlyPlainFees = !Object.keys(additional).length;
  const lines = createCartLines(services, totals);
  const shown = [
    lines.itemTotal,
    showFees && hasOnlyPlainFees && isCharged(pickup_fee) && createLine(texts.pickFees, pickup_fee),
    showFees && hasOnlyPlainFees && isCharged(delivery_fee) && createLine(texts.deliveryFees, delivery_fee),
    showFees && isCharged(tip_total) && lines.tip,
    showFees && lines.credits,
    Boolean(offer_total) && lines.offers,
    ...omitZeros([lines.refund, ...lines.rewards]).map(({ label, value }) => createLine(label, value)),
    config.hasSubscriptions && hasOnlyPlainFees && lines.subscription,
    showFees && lines.tax,
    ...(showFees ? getAdditionalFees(config, additional) : []),
    createLine(texts.estTotal, showFees ? lines.total.value : product_total),
  ];
  return shown.filter((line) => line !== false);
}

function getAdditionalFees({ additionalFees }: Services['config'], amounts: Record<string, Decimal>) {
  const fees = additionalFees
    .map((fee) => ({ ...fee, key: fee.key.join() }))
    .filter(({ key }) => Number(amounts[key]) > 0);
  // The amount of a fee includes its subfees.
  const parts = fees.flatMap(({ subfees = [] }) => subfees);
  return fees
    .filter(({ key }) => !parts.includes(key))
    .map(({ key, labelReference }) => createLine(getTextByKey(labelReference) ?? key, amounts[key]));
}
