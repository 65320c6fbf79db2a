/*
 * Shows the form for a new card and decides what follows each outcome of an `AddCardAttempt`.
 * Success marks the card as one to store and selects it. A failure leads back to the card list or
 * to a new attempt, which is started by changing the `key`, so that React mounts a fresh component
 * with a new transaction.
 */
import { observer } from 'mobx-react-lite';
import { useRef, useState } from 'react';
import { Button } from '../../../../shared/kit/Button';
import type { PaymentInstrument } from '../../../../shared/records/payment';
import { useServices } from '../../../../shell/services';
import type { GatewayFormHost } from '../../core/paymentGateway';
import type { Cards } from '../useCards';
import { AddCardAttempt } from './AddCardAttempt';
import { texts } from './texts';
import { CardRejected, TransactionCancelled } from './transaction';
import { VantivPayment } from './vantivPayment';

/** Adds a card on the provider's page. Retries once automatically. */
export const HostedPage = observer(function HostedPage({ cards, host }: { cards: Cards; host: GatewayFormHost }) {
  const { newCards } = useServices().get(VantivPayment);
  const [attempt, setAttempt] = useState(1);
  /**
   * Id of the rejected transaction that was reported to the shopper. Some have no id, so `null` is the initial value.
   */
  const reportedTransaction = useRef<string | null | undefined>(null);
  const isRetry = attempt > 1;

  function onCardAdded(card: PaymentInstrument) {
    // Registered before the selection, with `true` as the initial choice: a new card stays stored
    // unless the shopper unticks it.
    newCards.set(card.ext_id ?? '', true);
    cards.selectNewCard(card);
  }

  function handleFailure(failure: unknown) {
    // With no id, the first rejection compares `undefined` with `null` and is reported; the second
    // compares `undefined` with `undefined` and stays silent.
    if (failure instanceof CardRejected && failure.transaction !== reportedTransaction.current) {
      reportedTransaction.current = failure.transaction;
      cards.showMessage(texts[failure.textKey]);
    }
    const { isRecaptchaAbort, isRecaptchaError } = failure as Record<string, unknown>;
    // Has to come before the retry, or cancelling the first attempt would open the page again.
    if (failure instanceof TransactionCancelled || isRecaptchaAbort) return cards.showForm(false);
    // Attempt 1 fails and becomes attempt 2; if that fails too, the form closes with a message. A
    // reCAPTCHA error starts another attempt regardless of the count.
    if (!isRetry || isRecaptchaError) return setAttempt(attempt + 1);
    cards.showForm(false);
    cards.reportFailure(`${texts.timedout} ${texts.tryAgainPolite}.`);
  }

  return (
    <section className="gateway-new">
      <h3>{texts.addNewCard}</h3>
      <AddCardAttempt key={attempt} isRetry={isRetry} host={host} onEnd={onCardAdded} onFail={handleFailure} />
      <div className="gateway-buttons">
        <Button variant="outline" onClick={() => cards.showForm(false)}>
          {texts.cancelTransaction}
        </Button>
      </div>
    </section>
  );
});
