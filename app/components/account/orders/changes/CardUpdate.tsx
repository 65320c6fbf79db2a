import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { isRejected, readApiError } from '../../../../platform/http/apiFailure';
import { Button } from '../../../../shared/kit/Button';
import type { Order } from '../../../../shared/records/order';
import type { CardPayment } from '../../../../shared/records/payment';
import { lazyComponent } from '../../../../shell/lazyLoading';
import { useServices } from '../../../../shell/services';
import { isPaidWith } from '../../../payment/core/isPaidWith';
import { Notice } from '../../Notice';
import { Orders } from '../orders';
import './CardUpdate.css';
import { reloadOrderPage } from './reloadOrderPage';
import { texts } from './texts';

const UpdateCreditCard = lazyComponent(() =>
  import('../../../payment/replace/UpdateCreditCard').then((code) => code.UpdateCreditCard),
);

/** Takes another card for a placed order. */
export const CardUpdate = observer(function CardUpdate({ order }: { order: Order }) {
  const services = useServices();
  const { config, get } = services;
  const [isOpen, setOpen] = useState(false);
  const [isLoading, setLoading] = useState(false);
  const [refusal, setRefusal] = useState('');
  const { billing_address, fulfillment_type, id, payment_instruments, payment_type } = order;
  const isPaidByCard = payment_type === 'auth_capture' || payment_type === 'external_auth';
  if (!config.editCreditCardAfterOrdering || !order.can_update || !isPaidByCard) return null;

  function toggle(isShowing: boolean) {
    setRefusal('');
    setOpen(isShowing);
  }

  /** Answers why the order isn't paid with that card, if it isn't. */
  async function replaceCard(card: CardPayment) {
    try {
      await get(Orders).replaceCard(id, card);
    } catch (failure) {
      if (isRejected(failure)) return readApiError(failure).message || texts.paymentInformationNotUpdated;
      const known = await get(Orders)
        .fetch(id, true)
        .catch(() => undefined);
      if (!known) return texts.defaultErrorMessage;
      if (!isPaidWith(known, card.payment_instrument)) return texts.paymentInformationNotUpdated;
    }
    return '';
  }

  async function update(card: CardPayment | undefined) {
    toggle(false);
    if (!card) return setRefusal(texts.paymentInformationNotUpdated);
    setLoading(true);
    const why = await replaceCard(card);
    setRefusal(why);
    // The order shows with its new card.
    if (!why) await reloadOrderPage(services, order, texts.paymentInformationUpdated).catch(() => {});
    setLoading(false);
  }

  const [payment_instrument] = payment_instruments ?? [];
  return (
    <div className="card-update">
      <Notice type="error">{refusal}</Notice>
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
