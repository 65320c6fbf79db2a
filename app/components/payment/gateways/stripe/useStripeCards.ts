/*
 * Connects the general card list to Stripe. `useCards` loads, selects and deletes the cards and
 * calls the functions given here for preparation, order, selection and confirmation. The result
 * adds the query for the form and the handlers for cancelling and for failed attempts.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { getErrorText } from '../../../../shared/forms/errorText';
import type { PaymentInstrument } from '../../../../shared/records/payment';
import { useServices } from '../../../../shell/services';
import { getRateLimitMessage } from '../getRateLimitMessage';
import { useCards } from '../useCards';
import type { StripePaymentFormProps } from './StripePaymentForm';
import { StripePayment } from './stripePayment';
import { texts } from './texts';

const isTrelliscoCard = ({ source }: PaymentInstrument) => source === 'trellisco';
/**
 * Filtering twice keeps the given order within each group: with B from Trellisco, the cards A, B,
 * C become B, A, C.
 */
const sortTrelliscoFirst = (cards: readonly PaymentInstrument[]) => [
  ...cards.filter(isTrelliscoCard),
  ...cards.filter((card) => !isTrelliscoCard(card)),
];

/** Cards stored at Stripe. Those of the Trellisco account come first. */
export function useStripeCards(props: StripePaymentFormProps) {
  const { authType = 'auth_capture', paymentContext = 'checkout' } = props;
  const { confirmationModal, get, lang, storedCards } = useServices();
  const query = { payment_type: authType, service_type: paymentContext };
  // The membership form must not change the status of the order's payment: it may open over the checkout.
  const [separateStatus] = useState({});
  const cards = useCards(props, {
    status: paymentContext === 'checkout' ? get(StripePayment).status : separateStatus,
    query,
    // Awaited before the cards are fetched, so a failed registration counts as a failed loading of
    // the list.
    prepare: async () => {
      if (props.requestUserPaymentOnFirstFetch) await storedCards.register(query);
    },
    arrange: sortTrelliscoFirst,
    // Passing this function replaces `doSave` in `useCards`. Without
    // `enableCreditCardSelectAfterAdd`, neither the automatic nor the new selection is reported.
    onSelected: (creditCard, isAutomatic) => {
      if (props.enableCreditCardSelectAfterAdd) props.onCreditCardSelect?.({ creditCard, isAutomatic });
    },
    confirm: ({ last_four_digits: digits }) =>
      confirmationModal.open({ message: lang.template(texts.deleteCreditCardMessage, { digits }) }),
  });

  const { isAdding } = cards;
  // Reads the latest callback without being a dependency, so a new `onShowCardForm` alone doesn't
  // cause a call.
  const onFormShown = useEffectEvent(() => props.onShowCardForm?.());
  useEffect(() => {
    if (isAdding) onFormShown();
  }, [isAdding]);

  return {
    cards,
    query,
    // With stored cards only the form closes. Without any, there is no list to show, so the host
    // decides.
    cancel() {
      if (cards.cards.length) cards.showForm(false);
      else props.onCancelFormClick?.();
    },
    reportFailure(failure: unknown) {
      // The text for status 429 takes precedence; `undefined` for other failures leads to the
      // general text.
      cards.reportFailure(getRateLimitMessage(failure) ?? getErrorText(failure));
    },
  };
}
