/*
 * Collects a new card: name and ZIP code in its own fields, the rest in the provider's iframe,
 * which answers through a callback. `draw` prepares the cart payment and the provider, creates the
 * client and leaves its request function in `register`; `submit` checks the own fields and calls
 * it. The answer, or an empty one after a time limit, reaches `handleResponse`, which adds and
 * selects the card or reports the failure. `isSubmitting` blocks further requests until a failure
 * resets it.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, useEffectEvent, useRef, useState } from 'react';
import { readApiError } from '../../../../platform/http/apiFailure';
import { Button } from '../../../../shared/kit/Button';
import { TextField } from '../../../../shared/kit/TextField';
import { createUuid } from '../../../../shared/util/createUuid';
import { useServices } from '../../../../shell/services';
import type { CardQuery } from '../../cards/storedCardsApi';
import { CartPaymentStore } from '../../core/cartPayment';
import { getRateLimitMessage } from '../getRateLimitMessage';
import { ProviderContainer } from '../ProviderContainer';
import { SaveCheckbox } from '../SaveCheckbox';
import type { Cards } from '../useCards';
import { useProviderFields } from '../useProviderFields';
import { PROVIDER_TIMEOUT } from '../withProviderTimeout';
import {
  COLPAY_PATTERNS,
  COLPAY_SUCCESS_CODE,
  type ColpayRequest,
  type ColpayResponse,
  getBrand,
  getErrorClass,
  shortenUuid,
} from './colpayClient';
import type { ColpayPayment } from './colpayPayment';
import { createCardRecord } from './createCardRecord';
import { texts } from './texts';

interface NewCardFormProps {
  cards: Cards;
  query: CardQuery;
  prepare: () => ReturnType<ColpayPayment['prepare']>;
  onShow?: () => void;
}

const CONTAINER_ID = 'divColpay';

/** Fields for a new card. The card number and CVV are in the provider's iframe. */
export const NewCardForm = observer(function NewCardForm({ cards, query, prepare, onShow }: NewCardFormProps) {
  const { get, storedCards, utilService } = useServices();
  const [cardName, setCardName] = useState('');
  const [cardZip, setCardZip] = useState('');
  const [cardShouldSave, setShouldSave] = useState(false);
  const [isSubmitting, setSubmitting] = useState(false);
  // Filled by `draw` and called by `submit`, since the client and its ids exist only inside the
  // drawing.
  const register = useRef<() => void>(undefined);

  // As an effect event this reads the name, ZIP code and checkbox of the latest render, although
  // the provider's callback was created earlier, when the fields were drawn.
  const handleResponse = useEffectEvent(async (request: ColpayRequest, result: ColpayResponse) => {
    try {
      // A timeout comes in as `{}`, so its missing `response` ends up here too.
      if (result.response !== COLPAY_SUCCESS_CODE) throw new Error(result.message);
      if (!result.paypageRegistrationId)
        throw new Error('Colpay response is missing or missing ext_id (paypageRegistrationId)');
      const input = { cardName, cardZip, cardShouldSave };
      const added = await storedCards.add(
        { ...createCardRecord(request, result, input), service_type: query.service_type },
        query,
      );
      // The checkbox decides `save_on_file`, whatever the added record says.
      const card = { ...added, save_on_file: cardShouldSave };
      storedCards.addLocally(card);
      cards.selectNewCard({ ...card, provider: getBrand(card.provider) });
    } catch (failure) {
      console.error('Add new card could not complete', result.response, readApiError(failure).message);
      const kind = getErrorClass(result.response);
      const { defaultErrorMessage, returnCodeLangMap } = texts.colpay;
      // The first text found wins: rate limit, error class, default. Code 871 is a `VALIDATION`
      // error and gets that text. After a timeout `Number(undefined)` is NaN, which is in no
      // class, so the default is shown. The same happens if the provider accepted the card but
      // adding it failed without a rate limit.
      cards.reportFailure(getRateLimitMessage(failure) ?? (kind && returnCodeLangMap[kind]) ?? defaultErrorMessage);
      setSubmitting(false);
      // Mistyped card data can be corrected, so the form stays open with newly drawn fields and
      // keeps the name and ZIP code. Other failures close it.
      if (kind === 'VALIDATION') retry();
      else cards.showForm(false);
    }
  });

  const { state, retry } = useProviderFields({
    async draw(ready, isCancelled) {
      const { payment_type, service_type } = query;
      const auth_capture = { web_url: window.location.origin };
      await get(CartPaymentStore).prepare({ service_type, payment_type, auth_capture });
      const { config, Client } = await prepare();
      // The form can be closed during the requests above, and then no client may be created.
      if (isCancelled()) return undefined;
      // Each drawing has its own ids. `handleResponse` gets the same ones that were sent to the
      // provider, and a retry draws again with different ones.
      const request = { id: shortenUuid(createUuid()), orderId: shortenUuid(createUuid()) };
      let limit: ReturnType<typeof setTimeout>;
      // Serves both the provider and the time limit. An answer clears the timer so that no timeout
      // follows it, and results for a cancelled drawing are dropped.
      const handleCallback = (response: ColpayResponse) => {
        clearTimeout(limit);
        if (!isCancelled()) void handleResponse(request, response);
      };
      const client = new Client({
        div: CONTAINER_ID,
        paypageId: config.payPageId,
        reportGroup: config.payPageReportGroup,
        showCvv: true,
        style: config.iFrameStyleSheet,
        timeout: 15_000,
        htmlTimeout: 60_000,
        numYears: 10,
        tabIndex: { accountNumber: 1, cvv: 2, expMonth: 3, expYear: 4 },
        callback: handleCallback,
        ...texts.colpay,
        height: '100%',
      });
      register.current = () => {
        // `setTimeout` hands the `{}` to the callback as a response without a code. The limit runs
        // from the request, not from the drawing of the fields.
        limit = setTimeout(handleCallback, PROVIDER_TIMEOUT, {});
        client.getPaypageRegistrationId({ ...request, pciNonSensitive: false });
      };
      ready();
      return () => document.getElementById(CONTAINER_ID)?.replaceChildren();
    },
    onReady: onShow,
    // Without the provider's fields the form is of no use, so it is closed and the list of cards
    // shows the error.
    onFail(failure) {
      console.error('Add new card could not complete', readApiError(failure).message);
      cards.showForm(false);
      cards.reportFailure(texts.colpay.defaultErrorMessage);
    },
  });

  function submit(event: FormEvent) {
    event.preventDefault();
    // A form can also be submitted with the Enter key, and a second submit must not send another
    // request.
    if (isSubmitting) return;
    // Checked before `isSubmitting` is set, so the shopper can correct the input and submit again.
    // The name `4` fails on its first character, and the ZIP code `2770` is one digit short.
    if (!COLPAY_PATTERNS.cardHolder.test(cardName) || !COLPAY_PATTERNS.zipCode.test(cardZip))
      return cards.showMessage(texts.colpay.returnCodeLangMap.NAME_OR_ZIP ?? '');
    utilService.blurAndHideKeyboard(true);
    setSubmitting(true);
    register.current?.();
  }

  const isLoading = state === 'loading';
  const { cardHolderName, zipCode } = texts.creditCardFields;
  return (
    <form className="gateway-new" noValidate onSubmit={submit}>
      <h3>{texts.addNewCard}</h3>
      <TextField
        id="card-holder-name"
        label={cardHolderName}
        placeholder={cardHolderName}
        autoComplete="cc-name"
        value={cardName}
        onChange={({ target }) => setCardName(target.value)}
      />
      <TextField
        id="card-holder-zip"
        label={zipCode}
        placeholder={zipCode}
        autoComplete="billing postal-code"
        value={cardZip}
        onChange={({ target }) => setCardZip(target.value)}
      />
      <ProviderContainer className="company-field" isLoading={isLoading}>
        <div id={CONTAINER_ID} />
      </ProviderContainer>
      <SaveCheckbox id="colbeck-save-payment-instrument-checkbox" isSaved={cardShouldSave} onChange={setShouldSave} />
      <div className="gateway-buttons">
        <Button id="colpay-do-add-card" type="submit" loading={isSubmitting} disabled={isLoading}>
          {texts.addNewCard}
        </Button>
        <Button
          id="colpay-do-cancel"
          variant="outline"
          onClick={() => {
            cards.showForm(false);
            cards.reportFailure('');
            utilService.blurAndHideKeyboard(true);
          }}
        >
          {texts.cancel}
        </Button>
      </div>
    </form>
  );
});
