/*
 * Shows how an order was paid and what it costs. The payment method, the button to change it and
 * the card update need a fulfillment type, while the totals show for any order. The button jumps
 * to the payment step of the checkout through the shared order actions.
 */
import { observer } from 'mobx-react-lite';
import type { Order } from '../../../../shared/records/order';
import { type Services, useServices } from '../../../../shell/services';
import { GiftCardTotal } from '../../../checkout/money/GiftCardTotal';
import { OrderTotals } from '../../../checkout/money/OrderTotals';
import { CardUpdate } from '../changes/CardUpdate';
import { texts } from '../texts';
import { OrderButton } from './buttons';
import { DetailItem } from './OrderDetails';
import { getOrderPageLines } from './orderTotals';
import type { OrderView } from './orderView';

/** Payment method and totals of an order. */
export const OrderPayment = observer(function OrderPayment({ order, rules, actions }: OrderView) {
  const services = useServices();
  // The gift card total uses the final totals once the order has them and the estimated ones until
  // then.
  return (
    <section>
      <h2>{texts.paymentInformation}</h2>
      {order.fulfillment_type && (
        <>
          <dl>
            <DetailItem label={texts.paymentMethod}>{getPaymentMethod(services, order)}</DetailItem>
          </dl>
          {rules.showPaymentButton && (
            <OrderButton
              category="account order reschedule order button"
              onClick={() => actions.jumpToCheckout('payment')}
            >
              {texts.orderHistoryView.changePayment}
            </OrderButton>
          )}
          <CardUpdate order={order} />
        </>
      )}
      <OrderTotals boldLabels lineItems={getOrderPageLines(services, order)} />
      <GiftCardTotal cards={order.gift_cards} total={(order.final_totals ?? order.estimated_totals)?.total} />
    </section>
  );
});

/**
 * Names the first card for `auth_capture`, and otherwise looks up a text by payment type and by
 * delivery or pickup. An `auth_capture` order without a card also takes the lookup.
 */
function getPaymentMethod({ lang }: Services, { fulfillment_type, payment_instruments, payment_type }: Order) {
  const [card] = payment_instruments ?? [];
  if (payment_type === 'auth_capture' && card)
    return lang.templateAsString(texts.creditCardFormat, {
      name: card.provider,
      lastFourDigits: card.last_four_digits,
    });
  // An unknown type gives `undefined`, and `DetailItem` then leaves out the entry.
  const names = texts.paymentTypes[payment_type as keyof typeof texts.paymentTypes];
  return names?.[fulfillment_type === 'delivery' ? 'delivery' : 'pickup'];
}
