/*
 * Puts a button on an order that opens a card form and swaps the card the order is paid with. The
 * form hands its result to `update()`, which closes it and sends the card through `replaceCard()`.
 * The message that comes back decides between an error notice and a reload of the order. The
 * form's code is fetched by a dynamic import.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { isRejected, readApiError } from '../../../../platform/http/apiFailure';
import { Button } from '../../../../shared/kit/Button';
import type { Order } from '../../../../shared/records/order';
import type { CardPayment } from '../../../../shared/records/payment';
import { LoadingFallback, lazyComponent } from '../../../../shell/lazyLoading';
import { useServices } from '../../../../shell/services';
import { isPaidWith } from '../../../payment/core/isPaidWith';
import { Notice } from '../../Notice';
import { Orders } from '../orders';
import './CardUpdate.css';
import { reloadOrderPage } from './reloadOrderPage';
import { texts } from './texts';

const UpdateCreditCard = lazyComponent(
  () => import('./UpdateCreditCard').then((code) => code.UpdateCreditCard),
  LoadingFallback,
);

/** Replaces the payment card of a placed order. */
export const CardUpdate = observer(function CardUpdate({ order }: { order: Order }) {
  const services = useServices();
  const { config, get } = services;
  const [isOpen, setOpen] = useState(false);
  const [isLoading, setLoading] = useState(false);
  const [error, setError] = useState('');
  const { billing_address, fulfillment_type, id, payment_instruments, payment_type } = order;
  const isPaidByCard = payment_type === 'auth_capture' || payment_type === 'external_auth';
  // Returns only after the hooks above, since React needs the same hook calls in each render.
  if (!config.editCreditCardAfterOrdering || !order.can_update || !isPaidByCard) return null;

  // Opening and closing both drop the previous error, so that it doesn't linger beside a new
  // attempt.
  function toggle(isShowing: boolean) {
    setError('');
    setOpen(isShowing);
  }

  /** Resolves to an error message, or to an empty string after success. Checks the order if the response was lost. */
  async function replaceCard(card: CardPayment) {
    try {
      await get(Orders).replaceCard(id, card);
    } catch (failure) {
      // A rejection is final and is shown with the server's own reason if there is one. After
      // other failures the card may have been replaced all the same, so the order itself has to
      // tell.
      if (isRejected(failure)) return readApiError(failure).message || texts.paymentInformationNotUpdated;
      const current = await get(Orders)
        .fetch(id, true)
        .catch(() => undefined);
      // Without the order the outcome stays unknown, hence the general message instead of a claim
      // that nothing was updated.
      if (!current) return texts.defaultErrorMessage;
      if (!isPaidWith(current, card.payment_instrument)) return texts.paymentInformationNotUpdated;
    }
    return '';
  }

  // The card is undefined if the form reports an error or has no record for this payment type.
  // `toggle()` must come first, because it clears the error that may be set afterwards.
  async function update(card: CardPayment | undefined) {
    toggle(false);
    if (!card) return setError(texts.paymentInformationNotUpdated);
    setLoading(true);
    const message = await replaceCard(card);
    setError(message);
    // Reloads the order with its new card.
    if (!message) await reloadOrderPage(services, order, texts.paymentInformationUpdated).catch(() => {});
    setLoading(false);
  }

  // The first instrument is the current card, or undefined if the order has none. It is passed
  // under the key of the payment type, for example `{ external_auth: { payment_instrument } }`,
  // and `onSave` reads the new card from the same key.
  const [payment_instrument] = payment_instruments ?? [];
  return (
    <div className="card-update">
      <Notice type="error">{error}</Notice>
      {isOpen && (
        <UpdateCreditCard
          fulfillmentType={fulfillment_type}
          billingAddress={billing_address}
          paymentType={payment_type}
          payment={{ [payment_type]: { payment_instrument } }}
          onSave={({ payment }) => void update(payment?.[payment_type])}
        />
      )}
      <Button variant="outline" loading={isLoading} onClick={() => toggle(!isOpen)}>
        {isOpen ? texts.cancel : texts.updateCreditCard}
      </Button>
    </div>
  );
});
