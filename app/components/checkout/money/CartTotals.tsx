import { observer } from 'mobx-react-lite';
import { Markup } from '../../../shared/markup/Markup';
import { type Services, useServices } from '../../../shell/services';
import { createCartLines } from './cartTotalsLines';
import { OrderTotals } from './OrderTotals';
import { createLine, getTotalParts, omitZeros, type Totals } from './orderTotalsLine';
import { texts } from './texts';

interface CartTotalsProps {
  cssClass?: string;
  /** Of a cart or an order. */
  cartTotals: Totals | undefined;
  /** False as long as taxes and fees are unknown. */
  showFees: boolean;
  /** "pickup" or "delivery". Default: the current one. */
  fulfillmentType?: string;
}

/** Totals of a cart or an order, for the old checkout. */
export const CartTotals = observer(function CartTotals(props: CartTotalsProps) {
  const services = useServices();
  const intent = services.auth.getContext().intent ?? '';
  const { cssClass = '', cartTotals = {}, fulfillmentType = intent, showFees } = props;
  const notes = [texts.intentTotalsNote[intent], texts.totalsNote];
  return (
    <div className={`cart-totals ${cssClass}`}>
      <OrderTotals boldLabels lineItems={getLines(services, cartTotals, fulfillmentType, showFees)} />
      {notes.map((note) => note && <Markup key={note} html={note} />)}
    </div>
  );
});

function getLines(services: Services, totals: Totals, fulfillmentType: string, showFees: boolean) {
  const lines = createCartLines(services, totals, fulfillmentType);
  const { credits, itemTotal, offers, tax, total } = lines;
  const unknown = showFees ? [] : (['credits', 'tip', 'subscription', 'tax', 'fees'] as const);
  const alwaysShown = [itemTotal, credits, tax, ...(totals.offer_total ? [offers] : [])];
  const parts = omitZeros(getTotalParts(lines, ...unknown), alwaysShown);
  return [
    // Without the parts of a fee.
    ...parts.map((line) => ({ ...line, subItems: [] })),
    createLine(texts.estTotal, showFees ? total.value : totals.product_total),
  ];
}
