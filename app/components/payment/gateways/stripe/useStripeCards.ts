import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { API_ERROR_CODES, readApiError } from '../../../../platform/http/apiFailure';
import type { PaymentInstrument } from '../../../../shared/records/payment';
import { useServices } from '../../../../shell/services';
import type { StripePaymentFormProps } from './StripePaymentForm';
import { StripePayment } from './stripePayment';
import { texts } from './texts';

/** Milliseconds. */
const PAUSE = 200;

const isOfMaker = ({ source }: PaymentInstrument) => source === 'trellisco';

/** The shopper's cards, and what he does with them. Which one is chosen stands in the record of the payment. */
export function useStripeCards(props: StripePaymentFormProps) {
  const { authType = 'auth_capture', payment, paymentContext = 'checkout', enableCreditCardSelectAfterAdd } = props;
  const { confirmationModal, errorModalService, get, lang, storedCards } = useServices();
  const { status } = get(StripePayment);
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>('loading');
  const [isAdding, setAdding] = useState(false);
  const isGone = useRef(false);
  /** The list has come, and nobody has been told yet which card is chosen. */
  const isNew = useRef(false);
  const query = { payment_type: authType, service_type: paymentContext };

  const stored = state === 'loaded' ? storedCards.cards.filter(({ id }) => id) : [];
  const find = (ext_id?: string) => (ext_id ? stored.find((card) => card.ext_id === ext_id) : undefined);
  const entry = payment?.[authType];
  const selected = find(entry?.payment_instrument?.ext_id);

  const choose = (card?: PaymentInstrument) =>
    props.updatePayment?.({ [authType]: card && { payment_instrument: card } });

  function showForm(isShowing: boolean) {
    setAdding(isShowing);
    props.toggleIsShowingAddCard?.(isShowing);
    if (isShowing) props.onShowCardForm?.();
  }

  async function load() {
    setState('loading');
    try {
      if (props.requestUserPaymentOnFirstFetch) await storedCards.register(query);
      const cards = await storedCards.fetch(query);
      if (isGone.current) return;
      const hasCards = cards.some(({ id }) => id);
      status.loaded = true;
      isNew.current = hasCards;
      setState('loaded');
      showForm(!hasCards);
    } catch {
      if (isGone.current) return;
      setState('failed');
      // Who hasn't opened the form yet reads it there.
      if (props.lastEditMode !== false) tell(texts.defaultErrorMessage);
    }
  }

  const tell = (message: string) => void errorModalService.open(message, texts.ok).catch(() => {});

  /** A card is chosen wherever there is one: the one that the record names, or the server's first. */
  const settle = useEffectEvent(() => {
    if (state === 'loaded' && payment && !selected) {
      const known = find(entry?.ext_id) ?? (authType === 'auth_capture' && find(payment.external_auth?.ext_id));
      const next = known || stored[0];
      if (next || entry?.payment_instrument) choose(next);
    }
    // Who is typing a new card doesn't mean to pay with another.
    status.ready = Boolean(selected) && !isAdding;
    if (!selected || !isNew.current) return;
    isNew.current = false;
    if (enableCreditCardSelectAfterAdd) props.onCreditCardSelect?.({ creditCard: selected, isByItself: true });
  });
  useEffect(() => settle(), [state, payment, selected, stored.length, isAdding]);

  const reopen = useEffectEvent(() => {
    if (state === 'failed') void load();
  });
  useEffect(() => {
    if (props.lastEditMode) reopen();
  }, [props.lastEditMode]);

  /** A new card is taken at once, but not before it has shown. */
  const [added, setAdded] = useState<PaymentInstrument>();
  const take = useEffectEvent((creditCard: PaymentInstrument) => {
    if (enableCreditCardSelectAfterAdd) props.onCreditCardSelect?.({ creditCard, isByItself: false });
  });
  useEffect(() => {
    const timer = added && setTimeout(() => take(added), PAUSE);
    return () => clearTimeout(timer);
  }, [added]);

  const start = useEffectEvent(() => void load());
  useEffect(() => {
    isGone.current = false;
    start();
    return () => {
      isGone.current = true;
      Object.assign(status, { loaded: false, ready: false });
    };
  }, [status]);

  return {
    cards: [...stored.filter(isOfMaker), ...stored.filter((card) => !isOfMaker(card))],
    selected,
    state,
    isAdding,
    query,
    load: () => void load(),
    choose,
    showForm,
    cancel() {
      if (stored.length) showForm(false);
      else props.onCancelFormClick?.();
    },
    takeNew(creditCard: PaymentInstrument) {
      showForm(false);
      choose(creditCard);
      setAdded(creditCard);
      props.checkoutNewCreditCard?.(true);
    },
    tellFailure(failure: unknown) {
      const { message, status: reply } = readApiError(failure);
      const isTooMuch = reply === API_ERROR_CODES.TOO_MANY_REQUESTS;
      tell(isTooMuch ? texts.tooManyRetriesError : message || texts.defaultErrorMessage);
      props.checkoutNewCreditCard?.(false);
    },
    async remove({ id, last_four_digits: digits }: PaymentInstrument) {
      const message = lang.template(texts.deleteCreditCardMessage, { digits });
      if (!id || !(await confirmationModal.open({ message }))) return;
      try {
        await storedCards.remove(id, paymentContext);
        if (!storedCards.cards.some((card) => card.id)) showForm(true);
      } catch {
        tell(texts.defaultErrorMessage);
      }
    },
  };
}
