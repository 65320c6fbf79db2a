/*
 * Shows who receives an order, where, when and under which numbers, as two definition lists.
 * Simple values go straight to `DetailItem`, which drops the entry if the value is empty. Entries
 * made of several parts or of an element carry their own condition, because an array or a JSX
 * element is truthy even if it shows nothing. `DetailItem` is also used by the payment section.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { cityLine } from '../../../../shared/filters/addresses';
import { apiDate } from '../../../../shared/filters/dates';
import { capitalize, telephone } from '../../../../shared/filters/text';
import { getImageUrl, TRELLISCO_LOGO } from '../../../../shared/images/assets';
import type { UserAddress } from '../../../../shared/records/user';
import { useServices } from '../../../../shell/services';
import { getMainLabel } from '../../../context/timeslots/timeslotLabels';
import { texts as membershipTexts } from '../../../membership/texts';
import { texts } from '../texts';
import { OrderButton, PickupButton } from './buttons';
import type { OrderView } from './orderView';

/** Time, address and type of an order. */
export const OrderDetails = observer(function OrderDetails(view: OrderView) {
  const { lang } = useServices();
  // `rules` decides what may show and `actions` what a click does. The whole `view` is still
  // needed, because `PickupButton` takes all of it.
  const { order, rules, actions } = view;
  const { delivery_address, ext_data, fulfillment_date, fulfillment_type, status, store, timeslot } = order;
  const { poweredBy } = texts.trellisco;
  const { trellisco } = membershipTexts.trellisco;
  // The comment appears in one place only: among the delivery instructions if
  // `showDeliveryInstructions` is set, otherwise as the order note in the second list.
  const note = order.customer_comment;
  // `??` turns to the address only if the comment is null or undefined. An empty comment is kept
  // and counts as no instructions.
  const instructions = note ?? delivery_address?.instructions;
  // The logo and the inline pickup button exclude each other, since one needs the tracker to be
  // absent and the other needs it present. With a tracker, OrderHeader passes the logo to it
  // instead. A recipient without any name joins to an empty string, which hides that entry, and a
  // status without a text hides its entry too.
  return (
    <section>
      <div className="order-section-head">
        <h2>{texts.orderDetails}</h2>
        {rules.showTrelliscoLogo && !rules.hasTracker && (
          <img
            className="order-maker-logo"
            src={getImageUrl(TRELLISCO_LOGO)}
            alt={[texts.delivery, poweredBy, trellisco].join(' ')}
          />
        )}
        {rules.showInlinePickupButton && rules.hasTracker && <PickupButton {...view} />}
      </div>
      <div className="order-facts">
        <dl>
          <DetailItem label={texts.orderPlaced}>{apiDate(order.timestamp, 'MMM Do, YYYY [at] h:mma')}</DetailItem>
          <DetailItem label={texts.deliverTo}>
            {[delivery_address?.first_name, delivery_address?.last_name].filter(Boolean).join(' ')}
          </DetailItem>
          {fulfillment_type === 'delivery' && delivery_address && (
            <DetailItem label={texts.deliveryAddress}>
              <Address {...delivery_address} />
            </DetailItem>
          )}
          {rules.showDeliveryInstructions && (instructions || order.leave_unattended) && (
            <DetailItem label={texts.deliveryInstructions}>
              {instructions}
              {order.leave_unattended && <p>{texts.orderDeliveryInstructions.unattendedDelivery}</p>}
            </DetailItem>
          )}
          {fulfillment_type !== 'delivery' && store && (
            <DetailItem label={texts.pickupAt}>
              {store.name}
              <Address {...store.address} />
              {texts.phoneLabel} {telephone(store.phone_number)}
            </DetailItem>
          )}
        </dl>
        <dl>
          <DetailItem label={texts.orderType}>{capitalize(ext_data?.source_cart_type ?? fulfillment_type)}</DetailItem>
          {timeslot && fulfillment_date && (
            <DetailItem label={texts.fulfillmentTime}>
              {getMainLabel({ fulfillment_date, timeslot }, { verboseLevel: 1 }, { lang })}
            </DetailItem>
          )}
          <DetailItem label={texts.orderStatus}>{status && texts.orderStatuses[status]}</DetailItem>
          <DetailItem label={texts.receiptId}>{ext_data?.pos_receipt_number}</DetailItem>
          <DetailItem label={texts.orderId}>{ext_data?.pos_order_number}</DetailItem>
          {!rules.showDeliveryInstructions && <DetailItem label={texts.orderNote}>{note}</DetailItem>}
        </dl>
      </div>
      {rules.showRescheduleButton && (
        <OrderButton
          category="account order reschedule order button"
          onClick={() => actions.jumpToCheckout('schedule')}
        >
          {texts.orderHistoryView.reschedule}
        </OrderButton>
      )}
    </section>
  );
});

/** Renders nothing without `children`. */
export const DetailItem = ({ label, children }: { label: string; children: ReactNode }) =>
  children ? (
    <div>
      <dt>{label}</dt>
      <dd>{children}</dd>
    </div>
  ) : null;

/**
 * Takes the fields of the address as props, so callers spread the record. `cityLine` receives all
 * of them again.
 */
function Address(address: UserAddress) {
  const { address1, address2, address3 } = address;
  // Empty parts leave no blank line: '12 Elm St', '' and undefined, followed by a city line, give
  // two spans.
  const lines = [address1, address2, address3, cityLine(address)].filter(Boolean);
  return (
    <address>
      {lines.map((line) => (
        <span key={line}>{line}</span>
      ))}
    </address>
  );
}
