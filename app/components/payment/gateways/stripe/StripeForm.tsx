/*
 * Draws Stripe's card element into a container, turns the entered card into a token and stores
 * that token as a card of the shopper. `useProviderFields` drives the drawing, and a ref shares
 * the mounted element and its client with the submit and cancel handlers. The payment is prepared
 * from the mount on, and saving waits for that same request before the card is added. The outcome
 * leaves through `onAfterSave` or `onSaveError`, so the parent decides what happens next.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, useEffect, useEffectEvent, useRef, useState } from 'react';
import { ShopperError } from '../../../../platform/http/apiFailure';
import { LoadFailure } from '../../../../shared/display/LoadFailure';
import { Button } from '../../../../shared/kit/Button';
import type { PaymentInstrument } from '../../../../shared/records/payment';
import { useServices } from '../../../../shell/services';
import type { CardQuery } from '../../cards/storedCardsApi';
import { CartPaymentStore } from '../../core/cartPayment';
import { ProviderContainer } from '../ProviderContainer';
import { useProviderFields } from '../useProviderFields';
import { withProviderTimeout } from '../withProviderTimeout';
import './StripeForm.css';
import { type CardElement, type StripeClient, StripePayment } from './stripePayment';
import { texts } from './texts';

interface StripeFormProps {
  /** Purpose of the card. */
  query: CardQuery;
  saveLabel?: string;
  enableSolidBackground?: boolean;
  /** True while the form is visible. */
  isOpen?: boolean;
  onAfterSave: (card: PaymentInstrument) => void;
  /** Has to show the error. */
  onSaveError: (failure: unknown) => void;
  /** `undefined` if there is no list to go back to. */
  onCancelFormClick?: () => void;
}

const ELEMENT_STYLE = {
  base: { fontFamily: '"Helvetica Neue", Helvetica, sans-serif', fontSmoothing: 'antialiased', fontSize: '16px' },
  invalid: { color: '#B03520', iconColor: '#B03520' },
};

/** Adds a card with Stripe's card element and stores it on the server. */
export const StripeForm = observer(function StripeForm(props: StripeFormProps) {
  const { query, saveLabel = texts.addCard, enableSolidBackground, isOpen, onCancelFormClick } = props;
  const { get, storedCards } = useServices();
  const container = useRef<HTMLDivElement>(null);
  // Set only while an element is drawn. `save` does nothing without it, so a submit before the
  // drawing is ignored.
  const card = useRef<{ element: CardElement; client: StripeClient }>(undefined);
  const [cardErrors, setCardErrors] = useState('');
  const [isFormSubmitting, setFormSubmitting] = useState(false);
  // The pending or finished request of `prepare`. Empty before the first call and after a failure.
  const preparation = useRef<Promise<unknown>>(undefined);

  const { state, retry } = useProviderFields({
    isOpen,
    async draw(ready, isCancelled) {
      const client = await get(StripePayment).client();
      // The script may arrive after the form was closed or unmounted. Drawing is skipped then, as
      // there is no place for the element.
      if (isCancelled() || !container.current) return undefined;
      const element = client.elements().create('card', { style: ELEMENT_STYLE });
      card.current = { element, client };
      element.on('ready', ready);
      // A change without an error empties the message, so it disappears once the shopper corrects
      // the input.
      element.on('change', ({ error }) => setCardErrors(error?.message ?? ''));
      element.mount(container.current);
      return () => {
        element.destroy();
        card.current = undefined;
      };
    },
  });

  /** Creates the shopper's Stripe account on the server. Retried when the card is saved. */
  function prepare() {
    // `??=` shares one request: the call on mount and a later `save` wait for the same promise. A
    // failure empties the ref, so the next call sends a new request.
    preparation.current ??= get(CartPaymentStore)
      .prepare(query)
      .catch((failure) => {
        preparation.current = undefined;
        // Thrown again so that `save` stops before it adds the card.
        throw failure;
      });
    return preparation.current;
  }
  // A failure on mount stays silent, because `save` calls `prepare` again and reports the error if
  // that fails too.
  const start = useEffectEvent(() => void prepare().catch(() => {}));
  useEffect(() => start(), []);

  async function save(event: FormEvent) {
    event.preventDefault();
    if (isFormSubmitting || !card.current) return;
    const { client, element } = card.current;
    setFormSubmitting(true);
    try {
      // A rejected card arrives as `error` in a resolved promise. The missing token is therefore
      // turned into an exception: "Your card number is invalid." appears below the field and also
      // reaches `onSaveError`.
      const { error, token } = await withProviderTimeout(client.createToken(element));
      setCardErrors(error?.message ?? '');
      if (!token) throw new ShopperError(error?.message);
      await prepare();
      const { service_type } = query;
      // The parent gets the card as returned by `storedCards.add`, after the server has accepted
      // the token.
      props.onAfterSave(await storedCards.add({ ext_id: token.id, service_type }, query));
      // `undefined` if the form was unmounted while the request was pending.
      card.current?.element.clear();
    } catch (failure) {
      // Also reached by a timeout of the provider, a failed `prepare` and an exception thrown in
      // `onAfterSave`.
      props.onSaveError(failure);
    }
    // Runs after success and failure alike, so the shopper can submit again.
    setFormSubmitting(false);
  }

  if (state === 'failed') return <LoadFailure onRetry={retry} />;
  return (
    <form
      id="payment-form"
      className="stripe-form"
      data-solid={enableSolidBackground || undefined}
      onSubmit={(event) => void save(event)}
    >
      <ProviderContainer className="company-field" isLoading={state === 'loading'}>
        <div ref={container} />
      </ProviderContainer>
      <div id="card-errors" className="gateway-error" role="alert">
        {cardErrors}
      </div>
      <div className="gateway-buttons">
        <Button type="submit" loading={isFormSubmitting} disabled={state === 'loading'}>
          {saveLabel}
        </Button>
        {onCancelFormClick && (
          <Button
            variant="outline"
            disabled={isFormSubmitting}
            onClick={() => {
              // Empties the field first, so the entered number isn't left in an element that stays
              // mounted.
              card.current?.element.clear();
              onCancelFormClick();
            }}
          >
            {texts.cancel}
          </Button>
        )}
      </div>
    </form>
  );
});
