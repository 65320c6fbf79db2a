/*
 * Draws the provider's card fields into placeholders of the form and adds a new card in several
 * steps. The draw callback opens a session, loads the script and creates the fields; the created
 * object is kept in a ref for the later submit. Since the provider's submission returns no card
 * here, addCard reloads the list, takes the latest card and adds the shop's name and postal code
 * to it. Errors the shopper can correct keep the form open, while others close it and reload the
 * list.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, useRef, useState } from 'react';
import { readApiError } from '../../../../platform/http/apiFailure';
import { Button } from '../../../../shared/kit/Button';
import { TextField } from '../../../../shared/kit/TextField';
import type { PaymentInstrument } from '../../../../shared/records/payment';
import { useServices } from '../../../../shell/services';
import { FormError } from '../FormError';
import { getRateLimitMessage } from '../getRateLimitMessage';
import { ProviderContainer } from '../ProviderContainer';
import type { Cards } from '../useCards';
import { useProviderFields } from '../useProviderFields';
import { FirstDataV2Payment, type HostedCard } from './firstDataV2Payment';
import './HostedFields.css';
import { isIncomplete, submitCard } from './submitCard';
import { texts } from './texts';

/** CSS classes of the hosted fields, by state. */
const CLASSES = {
  empty: 'firstdata-injected-empty',
  focus: 'firstdata-injected-focus',
  invalid: 'firstdata-injected-invalid',
  valid: 'firstdata-injected-valid',
};

/**
 * Ties the container in the markup to the lookup in draw, which needs the element to read its
 * font.
 */
const CARD_ID = 'cc-card';

const log = (step: string, failure: unknown) =>
  console.error(`FirstData - ${step} error`, readApiError(failure).message);

/** Returns the first one if several cards have the same timestamp. */
const getLatestCard = (cards: readonly PaymentInstrument[]) =>
  cards.reduce<PaymentInstrument | undefined>(
    (found, card) => (found && (found.modified ?? '') >= (card.modified ?? '') ? found : card),
    undefined,
  );

/** Hosted fields for the card data, and two fields of the shop. */
export const HostedFields = observer(function HostedFields({ cards, onShow }: { cards: Cards; onShow?: () => void }) {
  const { get, storedCards } = useServices();
  const form = useRef<HTMLFormElement>(null);
  // A ref rather than state: only addCard needs the object, so storing it doesn't have to render
  // anything.
  const hosted = useRef<HostedCard>(undefined);
  const [error, setError] = useState('');
  // Set at the first submit and not reset. It ends up as the data-sent attribute of the form.
  const [isSubmitted, setSubmitted] = useState(false);
  const [isSubmitting, setSubmitting] = useState(false);
  const { creditCardFields: names } = texts;

  const { state } = useProviderFields({
    async draw(ready, isCancelled) {
      const payment = get(FirstDataV2Payment);
      // Awaited before the script, so a failed session ends in onFail without any fields being
      // created. The preFlowHook below passes on this same session.
      const session = await payment.openSession();
      const { createPaymentForm } = await payment.loadScript();
      const container = document.getElementById(CARD_ID);
      // The form may have been closed during the two awaits. Creating fields then would target
      // elements that are no longer there.
      if (isCancelled() || !container) return undefined;
      // The provider's styles take plain values, so the font in use is read from the page and
      // passed along.
      const { fontFamily, fontSize } = getComputedStyle(container);
      createPaymentForm(
        {
          styles: { input: { 'font-family': fontFamily, 'font-size': fontSize } },
          classes: CLASSES,
          fields: {
            card: { selector: '[data-cc-card]', placeholder: names.cardNumber },
            cvv: { selector: '[data-cc-cvv]', placeholder: names.cvvCode },
            exp: { selector: '[data-cc-exp]', placeholder: names.expiryDateSingleField },
            name: { selector: '[data-cc-name]', placeholder: names.cardHolderName },
          },
        },
        { preFlowHook: (callback) => callback(session) },
        (created) => {
          // Stored before ready is called, so that the submit button isn't enabled while addCard
          // still lacks the object.
          hosted.current = created;
          ready();
        },
      );
      return undefined;
    },
    onReady: onShow,
    onFail(failure) {
      log('Initialize', failure);
      // Nothing can be entered without the fields, so the form gives way to the list and the
      // message appears there.
      cards.showForm(false);
      cards.showMessage(texts.defaultErrorMessage);
    },
  });

  async function addCard(event: FormEvent) {
    event.preventDefault();
    if (isSubmitting || !form.current || !hosted.current) return;
    // Trimmed, so a name or postal code of spaces alone counts as empty.
    const read = (name: string) => String(new FormData(form.current ?? undefined).get(name) ?? '').trim();
    const [name, postal_code] = [read('description'), read('zip')];
    setError('');
    setSubmitted(true);
    setSubmitting(true);
    try {
      // The form has noValidate, so the browser doesn't enforce the required fields. Passing
      // whether both own fields are filled lets submitCard reject an incomplete form before
      // anything is submitted.
      await submitCard(hosted.current, Boolean(name && postal_code));
      // The latest card is the one with the greatest modified value; a card without that value
      // sorts before the others. An empty list gives undefined, which the next line turns into a
      // failure.
      const added = getLatestCard(await cards.refresh());
      if (!added?.id) throw new Error('No new instrument was found for FirstDataV2');
      await storedCards.update(added.id, { name, postal_code });
      // The added card was read before the update, so the two new values are merged in here.
      cards.selectNewCard({ ...added, name, postal_code });
    } catch (failure) {
      // A rate limit has its own text and comes first, then incomplete fields. For other failures
      // the result is falsy.
      const message = getRateLimitMessage(failure) ?? (isIncomplete(failure) && names.error);
      setSubmitting(false);
      // The form stays open with the entered values, so the shopper can correct them or try again.
      if (message) return setError(message);
      log('Add card', failure);
      cards.showForm(false);
      cards.reportFailure(texts.firstDataV2.defaultErrorMessage);
      // The failure may have come after the provider accepted the card, so the list is loaded
      // again to show what the server has now.
      cards.load();
    }
  }

  const isLoading = state === 'loading';
  const getFieldProps = (label: string) => ({ label, placeholder: label, hideLabel: true, required: true });
  return (
    <form
      ref={form}
      id="payment-info-form"
      name="payment-info-form"
      className="gateway-new payment-info-form firstData-form font-for-firstdata-fields"
      noValidate
      data-sent={isSubmitted || undefined}
      onChange={() => setError('')}
      onSubmit={(event) => void addCard(event)}
    >
      <h3>{texts.addNewCard}</h3>
      <ProviderContainer isLoading={isLoading}>
        <div className="firstdata-fields">
          <div id={CARD_ID} className="company-field" data-cc-card />
          <div className="company-field" data-cc-name />
          <div className="company-field" data-cc-exp />
          <div className="company-field" data-cc-cvv />
        </div>
      </ProviderContainer>
      <div className="firstdata-own-fields">
        <TextField {...getFieldProps(names.zipCode)} id="cc-zip" name="zip" autoComplete="billing postal-code" />
        <TextField {...getFieldProps(names.cardDescription)} id="cc-description" name="description" />
      </div>
      <FormError>{error}</FormError>
      <div className="gateway-buttons">
        <Button type="submit" loading={isSubmitting} disabled={isLoading}>
          {texts.addYourCard}
        </Button>
        {cards.cards.length > 0 && (
          <Button variant="outline" disabled={isSubmitting} onClick={() => cards.showForm(false)}>
            {texts.cancel}
          </Button>
        )}
      </div>
      <small>{texts.firstDataMemo}</small>
    </form>
  );
});
