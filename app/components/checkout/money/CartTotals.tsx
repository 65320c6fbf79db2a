import { observer } from 'mobx-react-lite';
import { Markup } from '../../../shared/markup/Markup';
import type { CartTotals as Totals } from '../../../shared/records/cart';
import { type Decimal, toCents } from '../../../shared/records/money';
import type { OrderTotals as TotalsOfOrder } from '../../../shared/records/order';
import { type Services, useServices } from '../../../shell/services';
import { LoyaltyService } from '../../loyalty/loyaltyService';
import { OrderTotals } from './OrderTotals';
import { getTextByKey } from './orderFeesService';
import { createLine, type OrderTotalsLine, toDiscount } from './orderTotalsLine';
import { texts } from './texts';

type Amounts = Partial<Totals & Omit<TotalsOfOrder, keyof Totals>>;

interface CartTotalsProps {
  cssClass?: string;
  /** Of a cart or an order. */
  cartTotals: Amounts | undefined;
  showFees: boolean;
  isOrder?: boolean;
}

/** Totals of a cart or an order, for the old checkout. */
export const CartTotals = observer(function CartTotals({ cssClass = '', cartTotals = {}, ...props }: CartTotalsProps) {
  const services = useServices();
  const { intent } = services.auth.getContext();
  const notes = [texts.intentTotalsNote[intent ?? ''], texts.totalsNote];
  return (
    <div className={`cart-totals ${cssClass}`}>
      <OrderTotals boldLabels lineItems={getLines(services, cartTotals, props)} />
      {notes.map((note) => note && <Markup key={note} html={note} />)}
    </div>
  );
});

const isCharged = (amount?: Decimal | null): amount is Decimal => Boolean(amount) && amount !== '0';

function getLines(
  { cartService, config, get }: Services,
  totals: Amounts,
  { isOrder, showFees }: Pick<CartTotalsProps, 'isOrder' | 'showFees'>,
): OrderTotalsLine[] {
  const { delivery_fee, offer_total, pickup_fee, product_total, tip_total } = totals;
  // Orders return them as `fees`.
  const additional = (typeof totals.additional_fees === 'object' ? totals.additional_fees : totals.fees) ?? {};
  const hasOnlyPlainFees = !Object.keys(additional).length;
  const fees = config.additionalFees.map(({ key, labelReference, subfees }) => ({
    key: key.join(),
    label: getTextByKey(labelReference) ?? key.join(),
    amount: additional[key.join()],
    subfees,
  }));
  const isShown = ({ amount }: (typeof fees)[number]) => Number(amount) > 0;
  // The amount of a fee includes its subfees.
  const parts = fees.filter(isShown).flatMap(({ subfees = [] }) => subfees);
  const lines = [createLine(texts.itemTotal, totals.pre_discount_product_total)];
  const add = (condition: unknown, label: string, amount?: Decimal | number | null) => {
    if (condition) lines.push(createLine(label, amount ?? 0));
  };
  add(showFees && hasOnlyPlainFees && isCharged(pickup_fee), texts.pickFees, pickup_fee);
  add(showFees && hasOnlyPlainFees && isCharged(delivery_fee), texts.deliveryFees, delivery_fee);
  add(showFees && isCharged(tip_total), texts.tip, tip_total);
  add(showFees, texts.creditsApplied, toDiscount(totals.credit_total));
  add(offer_total, texts.offerDiscount, toDiscount(offer_total));
  for (const { altLabel, amount } of get(LoyaltyService).getVisibleRewards(totals.reward_discounts))
    add(toCents(amount), altLabel, amount);
  add(config.hasSubscriptions && hasOnlyPlainFees, texts.subscriptionTotal, totals.subscription_total);
  add(showFees, texts.tax, isOrder ? totals.tax_total : cartService.getFinalTaxTotal());
  for (const fee of fees) add(showFees && isShown(fee) && !parts.includes(fee.key), fee.label, fee.amount);
  const total = isOrder ? totals.total : cartService.getCartFinalTotal();
  add(true, texts.estTotal, showFees ? total : product_total);
  return lines;
}
