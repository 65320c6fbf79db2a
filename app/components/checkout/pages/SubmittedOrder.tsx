/*
 * Renders the confirmation of the old checkout from top to bottom: progress bar, heading,
 * messages, the facts of the order and its totals. Place, time and flags come ready from the
 * confirmation object, while messages, totals and gift cards are read from the order itself. The
 * address block is a component of its own, since it has to handle stores and people alike.
 */
import { observer } from 'mobx-react-lite';
import { cityLine } from '../../../shared/filters/addresses';
import { telephone } from '../../../shared/filters/text';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { ButtonLink } from '../../../shared/kit/Button';
import { FontIcon } from '../../../shared/kit/Icon';
import type { UserAddress } from '../../../shared/records/user';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { CheckoutVisit } from '../core/checkoutVisit';
import { ProgressIndicator } from '../core/ProgressIndicator';
import { CartTotals } from '../money/CartTotals';
import { GiftCardTotal } from '../money/GiftCardTotal';
import type { ConfirmationProps } from './ConfirmationPage';
import { texts } from './texts';

/** Confirmation page of the old checkout. */
export const SubmittedOrder = observer(function SubmittedOrder({ order, confirmation }: ConfirmationProps) {
  // CheckoutVisit supplies the progress segments, so the bar here has the same segments as the
  // visit that led to the order.
  const { get, lang } = useServices();
  // Spreads analytics attributes onto the button and the link. The strings are the names under
  // which the clicks are reported, so changing them changes the reports.
  const { click } = useAnalyticsProps();
  // A cancelled order gets no thanks and no messages, but its facts and totals are still shown.
  const { isCancelled, isMobile, isPickup, headingOverride, place, time } = confirmation;
  // The segments are copied before sref is cleared, so the ones kept by CheckoutVisit retain their
  // targets. With the order placed, the bar should not lead back into the steps.
  const segments = get(CheckoutVisit).progressSegments.map((segment) => ({ ...segment, sref: null }));
  return (
    <>
      <ProgressIndicator segments={segments} currentSegment="checkout-confirmation" />
      <header>
        <h1>{headingOverride || texts.orderSubmitted}</h1>
        <div className="checkout-bottom">
          <ButtonLink
            id="checkout-confirmation-continue-shopping"
            to={isMobile ? 'main.shop.categories' : 'main.shop'}
            {...click('checkout confirmation top continue button', 'click')}
          >
            {texts.continueShopping}
          </ButtonLink>
        </div>
      </header>
      {!isCancelled && (
        <p className="confirmation-message">
          <strong>{texts.thankYouForShopping}</strong>
          {[order.global_order_message, order.store_order_message].map(
            (message) => message && <span key={message}>{message}</span>,
          )}
        </p>
      )}
      <h2>{texts.orderSummary}</h2>
      <dl className="confirmation-facts">
        <div>
          <dt>
            <FontIcon className={isPickup ? 'icon-pickup' : 'icon-delivery'} />{' '}
            {isPickup ? texts.pickupAt : texts.deliveryAddress}
          </dt>
          <dd>
            <Address name={isPickup ? place.title : undefined} {...place.address} />
          </dd>
        </div>
        <div>
          <dt>{isPickup ? texts.pickupTime : texts.expectedDelivery}</dt>
          <dd>{time}</dd>
        </div>
        <div>
          <dt>{texts.orderDetails}</dt>
          <dd>
            {lang.templateAsString(texts.orderNumber, { orderId: String(order.id) })}
            <br />
            <StateLink
              id="checkout-confirmation-order-details"
              to="main.account.orderHistory.order"
              params={{ id: order.id }}
              {...click('checkout confirmation order link', 'click')}
            >
              {texts.orderDetails}
            </StateLink>
          </dd>
        </div>
      </dl>
      <CartTotals cartTotals={order.estimated_totals} showFees fulfillmentType={order.fulfillment_type} />
      <GiftCardTotal cards={order.gift_cards} total={order.estimated_totals?.total} />
    </>
  );
});

/**
 * For a pickup the title of the place is passed as name and replaces the name of a person. For a
 * delivery name is undefined, so the first and last names of the address are used. Taking name out
 * of the rest keeps it away from cityLine.
 */
const Address = observer(function Address({ name, ...address }: UserAddress & { name?: string }) {
  const { first_name, last_name, address1, address2, address3, phone_number } = address;
  // Parts that are missing become empty or undefined and are removed before rendering. With the
  // first name "Ann" and no last name the first line is "Ann", without a trailing space; with
  // neither, the line disappears.
  const lines = [
    name ?? [first_name, last_name].filter(Boolean).join(' '),
    address1,
    address2,
    address3,
    cityLine(address),
    phone_number && `${texts.phone} ${telephone(phone_number)}`,
  ];
  return (
    <address>
      {lines.filter(Boolean).map((line) => (
        <span key={line}>{line}</span>
      ))}
    </address>
  );
});
