/*
 * Wraps the Stripe form for joining: the shopper picks a saved card and confirms it, or adds one.
 * The chosen card is kept in a local payment, while progress and errors come from the parent,
 * which does the actual work in `onSubmit`.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Button } from '../../../shared/kit/Button';
import type { PaymentInstrument } from '../../../shared/records/payment';
import { FormError } from '../../payment/gateways/FormError';
import { StripePaymentForm } from '../../payment/gateways/stripe/StripePaymentForm';
import { useLocalPayment } from '../../payment/gateways/useLocalPayment';
import { texts } from './texts';

interface SignupCardsProps {
  submitLabel: string;
  cancelLabel: string;
  isProcessing: boolean;
  /** Error message of the last attempt. */
  error: string;
  /** The error doesn't apply to a newly selected card. */
  onErrorClear: () => void;
  /**
   * Called by the submit button with the selected card, and by the Stripe form for a card that
   * wasn't selected automatically.
   */
  onSubmit: (card: PaymentInstrument) => void;
  onCancel: () => void;
}

/** Card selection with a submit button. Adding a new card submits it immediately. */
export const SignupCards = observer(function SignupCards({
  submitLabel,
  cancelLabel,
  isProcessing,
  error,
  ...on
}: SignupCardsProps) {
  // The selection is stored in this local payment; the card is undefined until the form has set
  // one.
  const { payment, updatePayment } = useLocalPayment();
  // Follows the Stripe form, which reports when its fields for a new card open or close.
  const [isAdding, setAdding] = useState(false);
  const card = payment.auth_capture?.payment_instrument;
  // The buttons depend on `card` and `isAdding`. With a card and no open form, both appear;
  // without a card, only cancel does. With a card and an open form, both are hidden. An automatic
  // selection must not submit, or the shopper would join without confirming.
  return (
    <>
      <StripePaymentForm
        hideTitle
        disableSelectButton
        payment={payment}
        updatePayment={(changes) => {
          updatePayment(changes);
          on.onErrorClear();
        }}
        paymentContext="express"
        requestUserPaymentOnFirstFetch
        addCardLabel={texts.addNewCard}
        saveLabel={submitLabel}
        toggleIsShowingAddCard={(isShowing) => {
          setAdding(isShowing);
          // Closing the fields leaves the error alone; opening them starts a new attempt.
          if (isShowing) on.onErrorClear();
        }}
        enableCreditCardSelectAfterAdd
        onCreditCardSelect={({ creditCard, isAutomatic }) => isAutomatic || on.onSubmit(creditCard)}
      />
      <FormError>{error}</FormError>
      <div className="express-window-buttons">
        {card && !isAdding && (
          <Button loading={isProcessing} onClick={() => on.onSubmit(card)}>
            {submitLabel}
          </Button>
        )}
        {!(card && isAdding) && (
          <Button variant="link" disabled={isProcessing} onClick={on.onCancel}>
            {cancelLabel}
          </Button>
        )}
      </div>
    </>
  );
});
