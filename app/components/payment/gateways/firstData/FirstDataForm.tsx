/*
 * Connects the card list of the payment step with the form for a new card. The list state comes
 * from useCards; a saved card goes back into it through selectNewCard, and a failed attempt is
 * reported to the host with false. Cancelling is offered only while there is a stored card to
 * return to.
 */
import { observer } from 'mobx-react-lite';
import type { PaymentInstrument } from '../../../../shared/records/payment';
import { useServices } from '../../../../shell/services';
import type { GatewayFormHost } from '../../core/paymentGateway';
import { GatewayCards } from '../GatewayCards';
import { sortNewestFirst } from '../sortNewestFirst';
import { texts } from '../texts';
import { useCards } from '../useCards';
import { FirstDataPayment } from './firstDataGateway';
import { NewCardForm } from './NewCardForm';

/** Stored cards and a form for new ones. Card data is sent directly to First Data. */
export const FirstDataForm = observer(function FirstDataForm(host: GatewayFormHost) {
  const { status } = useServices().get(FirstDataPayment);
  // The status belongs to the payment service, not to this component, so it is shared with other
  // users of that service.
  const cards = useCards(host, { status, arrange: sortNewestFirst });
  return (
    <GatewayCards cards={cards} addLabel={texts.addACard} onDeleteClick={(card) => void cards.remove(card)}>
      <NewCardForm
        onSave={(card: PaymentInstrument) => cards.selectNewCard(card)}
        onFail={() => host.checkoutNewCreditCard?.(false)}
        onCancel={cards.cards.length ? () => cards.showForm(false) : undefined}
      />
    </GatewayCards>
  );
});
