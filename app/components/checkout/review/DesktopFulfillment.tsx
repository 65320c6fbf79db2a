import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { ShoppingLink } from '../../../shared/display/ShoppingLink';
import { Card } from '../../../shared/kit/Card';
import { formatCurrency } from '../../../shared/kit/currency';
import { toCents } from '../../../shared/records/money';
import type { UserAddress } from '../../../shared/records/user';
import { useServices } from '../../../shell/services';
import type { CartReview } from '../../cart/core/cartReview';
import { OrderOnlineButton } from '../../lists/review/ReviewTools';
import { CartLoyaltyBalance } from '../../loyalty/LoyaltyWidgets';
import { CartTotalLabel } from '../../nav/buttons/labels';
import { MinimumNotice } from '../money/PlaceOrderButton';
import { ContinueButton } from './ContinueButton';
import './FulfillmentList.css';
import { CodesRow, NoteRow, Place, TimeRow } from './FulfillmentRows';
import { LoyaltyInvitation } from './LoyaltyInvitation';
import { Rewards } from './Rewards';
import { texts } from './texts';

const Amount = ({ label, children, note }: { label: ReactNode; children: ReactNode; note?: string }) => (
  <div className="fulfillment-amount">
    <dt>
      {label}
      {note && <small>{note}</small>}
    </dt>
    <dd>{children}</dd>
  </div>
);

interface DesktopFulfillmentProps {
  deliveryAddress: UserAddress;
  review: CartReview;
}

/** On desktop computers: a table beside the lines. */
export const DesktopFulfillment = observer(function DesktopFulfillment({
  deliveryAddress,
  review,
}: DesktopFulfillmentProps) {
  const { auth, cartService, config, lang } = useServices();
  const isForStore = auth.intent.inStore();
  const hasItems = cartService.getItems().length > 0;
  const subtotal = formatCurrency(cartService.cart?.product_total ?? 0);
  return (
    <Card className="fulfillment-list">
      <dl>
        <Place deliveryAddress={deliveryAddress} />
        {!isForStore && (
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
      {!isForStore && hasItems && (
        <>
          <MinimumNotice />
          <ContinueButton
            analyticsValue="cart bottom continue button"
            label={lang.templateAsString(texts.checkout, { subtotal })}
          />
        </>
      )}
      {isForStore && <OrderOnlineButton analyticsName="list top order online button" />}
      <ShoppingLink variant="link">{texts.continueShopping}</ShoppingLink>
    </Card>
  );
});

const Discounts = observer(function Discounts() {
  const { cartService, config } = useServices();
  const { offer_total, points, promo_codes_total } = cartService.fields ?? {};
  const less = (amount?: string) => formatCurrency(0 - Number(amount ?? 0));
  return (
    <>
      {config.hasLoyaltyPoints && config.showPointsGained && (
        <Amount label={texts.pointsGained}>{points?.awarded ?? 0}</Amount>
      )}
      {config.enablePromoCodes.checkout && toCents(promo_codes_total) > 0 && (
        <Amount label={texts.promoCodeApplied}>{less(promo_codes_total)}</Amount>
      )}
      {(toCents(offer_total) > 0 || config.showZeroDiscount) && (
        <Amount label={texts.totalOfferDiscount}>{less(offer_total)}</Amount>
      )}
    </>
  );
});
