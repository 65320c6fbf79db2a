import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Button } from '../../../../shared/kit/Button';
import type { Order } from '../../../../shared/records/order';
import { succeeds } from '../../../../shared/util/succeeds';
import { later } from '../../../../shell/later';
import { useServices } from '../../../../shell/services';
import { Notice } from '../../Notice';
import { Orders } from '../orders';
import './CardUpdate.css';
import { texts } from './texts';

const UpdateCreditCard = later(() =>
  import('../../../payment/replace/UpdateCreditCard').then((code) => code.UpdateCreditCard),
);

/** Takes another card for a placed order. */
export const CardUpdate = observer(function CardUpdate({ order }: { order: Order }) {
  const { config, get, rootScope } = useServices();
  const [isOpen, setOpen] = useState(false);
  const [isLoading, setLoading] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  const { billing_address, fulfillment_type, id, payment_instruments, payment_type } = order;
  const isPaidByCard = payment_type === 'auth_capture' || payment_type === 'external_auth';
  if (!config.editCreditCardAfterOrdering || !order.can_update || !isPaidByCard) return null;

  function toggle(isShowing: boolean) {
    setFailed(false);
    setOpen(isShowing);
  }

  async function update(card: object | undefined) {
    toggle(false);
    if (!card) return setFailed(true);
    setLoading(true);
    const isReplaced = await succeeds(get(Orders).replaceCard(id, card));
    setFailed(!isReplaced);
    // The order shows with its new card.
    if (isReplaced) await rootScope.reloadState({ message: texts.paymentInformationUpdated }).catch(() => {});
    setLoading(false);
  }

  const [payment_instrument] = payment_instruments ?? [];
  return (
    <div className="card-update">
      {hasFailed && <Notice type="error">{texts.paymentInformationNotUpdated}</Notice>}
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
