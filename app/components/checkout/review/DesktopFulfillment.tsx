/*
 * Lays out the context, time, note and promo code rows, the rewards, the amounts and the final
 * button in one card. The shopping intent splits it in two: in-store lists lose the time, note and
 * code rows and get a button for ordering online, while other carts get the minimum notice and the
 * continue button once they contain items. The rows and buttons read the shared services
 * themselves, so this component passes on little more than `review`.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { ContinueShoppingLink } from '../../../shared/display/ContinueShoppingLink';
import { Card } from '../../../shared/kit/Card';
import { formatCurrency } from '../../../shared/kit/currency';
import { useServices } from '../../../shell/services';
import type { CartReview } from '../../cart/core/cartReview';
import { OrderOnlineButton } from '../../lists/review/ReviewTools';
import { CartLoyaltyBalance } from '../../loyalty/LoyaltyWidgets';
import { CartTotalLabel } from '../../nav/buttons/labels';
import { MinimumNotice } from '../money/MinimumNotice';
import { createPromoCodesLine, createTotalsLines, isZero } from '../money/orderTotalsLine';
import { ContinueButton } from './ContinueButton';
import './FulfillmentList.css';
import { CodesRow, ContextRows, NoteRow, TimeRow } from './FulfillmentRows';
import { LoyaltyInvitation } from './LoyaltyInvitation';
import { Rewards } from './Rewards';
import { texts } from './texts';

/**
 * One label and value pair of the amounts list. It must be placed inside a `dl`, because it
 * renders a `dt` and a `dd`.
 */
interface AmountProps {
  label: ReactNode;
  children: ReactNode;
  note?: string;
  /** Indented: part of the amount above. */
  isPart?: boolean;
}

const Amount = ({ label, children, note, isPart }: AmountProps) => (
  <div className={`fulfillment-amount ${isPart ? 'review-part' : ''}`}>
    <dt>
      {label}
      {note && <small>{note}</small>}
    </dt>
    <dd>{children}</dd>
  </div>
);

/** Desktop layout: a table next to the cart items. */
export const DesktopFulfillment = observer(function DesktopFulfillment({ review }: { review: CartReview }) {
  const { auth, cartService, config, lang } = useServices();
  // Decides between the two variants of the card. Both are never shown together.
  const isInStoreList = auth.intent.inStore();
  // An empty cart has nothing to check out, so the minimum notice and the continue button are left
  // out.
  const hasItems = cartService.getItems().length > 0;
  // Goes into the label of the continue button. It is the product total from the cart, whereas the
  // estimated subtotal row renders its own `CartTotalLabel`. A cart that isn't loaded counts as 0.
  const subtotal = formatCurrency(cartService.cart?.product_total ?? 0);
  return (
    <Card className="fulfillment-list">
      <dl>
        <ContextRows />
        {!isInStoreList && (
          <>
            <TimeRow />
            {config.enableOrderNotes && <NoteRow review={review} />}
            {config.enablePromoCodes.checkout && <CodesRow />}
          </>
        )}
      </dl>
      <Rewards review={review} />
      <dl>
        <Discounts />
        <Amount label={texts.estimatedSubTotal} note={texts.excludesTaxesAndFees}>
          <CartTotalLabel labelId="fulfillment-estimated-total-label" />
        </Amount>
      </dl>
      <LoyaltyInvitation />
      <CartLoyaltyBalance />
      {!isInStoreList && hasItems && (
        <>
          <MinimumNotice />
          <ContinueButton
            analyticsValue="cart bottom continue button"
            label={lang.templateAsString(texts.checkout, { subtotal })}
          />
        </>
      )}
      {isInStoreList && <OrderOnlineButton analyticsName="list top order online button" />}
      <ContinueShoppingLink variant="link">{texts.continueShopping}</ContinueShoppingLink>
    </Card>
  );
});

/**
 * Declared after the component that uses it. This works because the name is looked up during
 * rendering, when the whole module has already run.
 */
const Discounts = observer(function Discounts() {
  const { cartService, config } = useServices();
  // Only the offers are taken from the totals lines. The promo code discount comes from its own
  // function, because it is shown as an indented part below the offers.
  const { offers } = createTotalsLines(cartService.fields ?? {});
  const promoCodes = createPromoCodesLine(cartService.fields ?? {});
  // `undefined` hides the row, but 0 doesn't: a shopper who gains 0 points still sees that number.
  const points = cartService.getPointsGained();
  // `showZeroDiscount` affects only the offers here. With offers and promo codes both at zero and
  // the setting on, the offers row appears and the promo code row stays hidden.
  return (
    <>
      {points !== undefined && <Amount label={texts.pointsGained}>{points}</Amount>}
      {(!isZero(offers) || config.showZeroDiscount) && (
        <Amount label={texts.totalOfferDiscount}>{formatCurrency(offers.value)}</Amount>
      )}
      {config.enablePromoCodes.checkout && !isZero(promoCodes) && (
        <Amount label={promoCodes.label} isPart>
          {formatCurrency(promoCodes.value)}
        </Amount>
      )}
    </>
  );
});
