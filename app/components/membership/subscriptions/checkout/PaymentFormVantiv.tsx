/*
 * Connects the shared card list and Vantiv's hosted page to the subscription checkout. A local
 * payment state and a host object stand between them: the card hook and the hosted page both
 * report changes through the host. The chosen card leaves through `onSubmitCard`, and the parent
 * does the paying.
 */
import { observer } from 'mobx-react-lite';
import type { PaymentInstrument } from '../../../../shared/records/payment';
import { useServices } from '../../../../shell/services';
import { RecaptchaService, type RecaptchaSetup } from '../../../account/login/recaptchaService';
import type { GatewayFormHost } from '../../../payment/core/paymentGateway';
import { GatewayCards } from '../../../payment/gateways/GatewayCards';
import { useCards } from '../../../payment/gateways/useCards';
import { useLocalPayment } from '../../../payment/gateways/useLocalPayment';
import { HostedPage } from '../../../payment/gateways/vantiv/HostedPage';
import { renderSaveCheckbox } from '../../../payment/gateways/vantiv/renderSaveCheckbox';
import { VantivPayment } from '../../../payment/gateways/vantiv/vantivPayment';
import { texts } from '../texts';

interface PaymentFormVantivProps {
  /** The error of the last attempt doesn't apply to a newly selected card. */
  onErrorClear: () => void;
  onSubmitCard: (card: PaymentInstrument) => void;
}

/** Card selection. The selected card can be submitted immediately. */
export const PaymentFormVantiv = observer(function PaymentFormVantiv(props: PaymentFormVantivProps) {
  const { get } = useServices();
  const vantiv = get(VantivPayment);
  const { payment, updatePayment } = useLocalPayment();
  // The same object goes to `useCards` and `HostedPage`, so both work on one payment state and use
  // the same reCAPTCHA dialog.
  const host: GatewayFormHost = {
    payment,
    // Wraps the local update so that a change of the payment also clears the parent's error.
    updatePayment(changes) {
      updatePayment(changes);
      props.onErrorClear();
    },
    showRecaptcha: (check: RecaptchaSetup) => get(RecaptchaService).openRecaptchaInModal(check),
  };
  // With `showsFormIfEmpty` false, a shopper without cards has to press the add button, rather
  // than being taken straight to the form.
  const cards = useCards(host, { status: vantiv.status, showsFormIfEmpty: false });
  const { addCard, choosePayment, submitCard } = texts.subscriptions.payment;

  // Clears the error explicitly, because opening the form doesn't go through `updatePayment` here.
  function add() {
    props.onErrorClear();
    cards.showForm(true);
  }

  // The heading is dropped while a card is being added. The list's own legend is hidden because it
  // repeats the same text.
  return (
    <section>
      {!cards.isAdding && <h3>{choosePayment}</h3>}
      <GatewayCards
        id="subscriptionPaymentFormVantiv"
        cards={cards}
        legend={choosePayment}
        hideLegend
        getLabel={({ last_four_digits, provider }) => `${provider} ****${last_four_digits}`}
        allowDeleteOfSelected={false}
        onDeleteClick={(card) => void cards.remove(card)}
        renderActions={renderSaveCheckbox(vantiv)}
        selectLabel={submitCard}
        onSelect={props.onSubmitCard}
        addLabel={addCard}
        onAdd={add}
      >
        <HostedPage cards={cards} host={host} />
      </GatewayCards>
    </section>
  );
});
