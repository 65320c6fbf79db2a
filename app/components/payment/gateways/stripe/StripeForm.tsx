import { type FormEvent, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Alert } from '../../../../shared/kit/Alert';
import { Button } from '../../../../shared/kit/Button';
import { LoadingDots } from '../../../../shared/kit/Loading';
import type { PaymentInstrument } from '../../../../shared/records/payment';
import { useServices } from '../../../../shell/services';
import type { CardQuery } from '../../cards/storedCardsApi';
import { CartPaymentStore } from '../../core/cartPayment';
import './StripeForm.css';
import { type CardElement, type StripeClient, StripePayment } from './stripePayment';
import { texts } from './texts';

interface StripeFormProps {
  /** What the card is for. */
  query: CardQuery;
  saveLabel?: string;
  enableSolidBackground?: boolean;
  /** The shopper has the form before him. */
  isOpen?: boolean;
  onAfterSave: (card: PaymentInstrument) => void;
  /** The shopper is told there. */
  onSaveError: (failure: unknown) => void;
  /** Absent where there is nothing to go back to. */
  onCancelFormClick?: () => void;
}

const LOOK = {
  base: { fontFamily: '"Helvetica Neue", Helvetica, sans-serif', fontSmoothing: 'antialiased', fontSize: '16px' },
  invalid: { color: '#B03520', iconColor: '#B03520' },
};

/** Milliseconds in which the company's field must be there. */
const LIMIT = 30_000;

/** Takes a new card in the company's own field, and has the server keep it. */
export function StripeForm(props: StripeFormProps) {
  const { query, saveLabel = texts.addCard, enableSolidBackground, isOpen, onCancelFormClick } = props;
  const { get, storedCards } = useServices();
  const { place, card, state, cardErrors, setCardErrors, retry } = useCardField();
  const [isFormSubmitting, setFormSubmitting] = useState(false);
  const preparing = useRef<Promise<unknown>>(undefined);

  /** The server makes the shopper known to the company. */
  function prepare() {
    preparing.current ??= get(CartPaymentStore)
      .prepare(query)
      .catch((failure) => {
        preparing.current = undefined;
        throw failure;
      });
    return preparing.current;
  }
  const start = useEffectEvent(() => void prepare().catch(() => {}));
  useEffect(() => start(), []);

  // Who opens it again tries again.
  const reopen = useEffectEvent(() => {
    if (state === 'failed') retry();
  });
  useEffect(() => {
    if (isOpen) reopen();
  }, [isOpen]);

  async function save(event: FormEvent) {
    event.preventDefault();
    if (isFormSubmitting || !card.current) return;
    const { client, element } = card.current;
    setFormSubmitting(true);
    try {
      const { error, token } = await client.createToken(element);
      setCardErrors(error?.message ?? '');
      if (!token) throw new Error(error?.message);
      await prepare();
      const { service_type } = query;
      props.onAfterSave(await storedCards.add({ ext_id: token.id, service_type }, query));
      element.clear();
    } catch (failure) {
      props.onSaveError(failure);
    }
    setFormSubmitting(false);
  }

  if (state === 'failed')
    return (
      <Alert type="error" live>
        {texts.defaultErrorMessage}{' '}
        <Button variant="link" onClick={retry}>
          {texts.tryAgain}
        </Button>
      </Alert>
    );
  return (
    <form
      id="payment-form"
      className="stripe-form"
      data-solid={enableSolidBackground || undefined}
      onSubmit={(event) => void save(event)}
    >
      <div className="stripe-card-field" data-state={state}>
        {state === 'loading' && <LoadingDots />}
        <div ref={place} />
      </div>
      <div id="card-errors" role="alert">
        {cardErrors}
      </div>
      <div className="stripe-form-buttons">
        <Button type="submit" loading={isFormSubmitting} disabled={state === 'loading'}>
          {saveLabel}
        </Button>
        {onCancelFormClick && (
          <Button
            variant="outline"
            disabled={isFormSubmitting}
            onClick={() => {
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
}

/** The company draws its field into `place`, and React never does. */
function useCardField() {
  const { get } = useServices();
  const place = useRef<HTMLDivElement>(null);
  const card = useRef<{ element: CardElement; client: StripeClient }>(undefined);
  const [tries, setTries] = useState(0);
  const [state, setState] = useState<'loading' | 'ready' | 'failed'>('loading');
  const [cardErrors, setCardErrors] = useState('');

  useEffect(() => {
    let isOver = false;
    const fail = () => !isOver && setState('failed');
    const limit = setTimeout(fail, LIMIT);
    get(StripePayment)
      .client()
      .then((client) => {
        if (isOver || !place.current) return;
        const element = client.elements().create('card', { style: LOOK });
        card.current = { element, client };
        element.on('ready', () => {
          clearTimeout(limit);
          setState('ready');
        });
        element.on('change', ({ error }) => setCardErrors(error?.message ?? ''));
        element.mount(place.current);
      })
      .catch(fail);
    return () => {
      isOver = true;
      clearTimeout(limit);
      card.current?.element.destroy();
      card.current = undefined;
    };
  }, [get, tries]);

  function retry() {
    setState('loading');
    setTries((count) => count + 1);
  }
  return { place, card, state, cardErrors, setCardErrors, retry };
}
