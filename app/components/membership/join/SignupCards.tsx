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
  /** Why the last attempt has failed. */
  error: string;
  /** It concerns the card no more that is chosen now. */
  onErrorClear: () => void;
  onSubmit: (card: PaymentInstrument) => void;
  onCancel: () => void;
}

/** The card that pays the membership, and the button that begins it. A new card begins it as soon as it is kept. */
export const SignupCards = observer(function SignupCards({
  submitLabel,
  cancelLabel,
  isProcessing,
  error,
  ...on
}: SignupCardsProps) {
  const { payment, updatePayment } = useLocalPayment();
  const [isAdding, setAdding] = useState(false);
  const card = payment.auth_capture?.payment_instrument;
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
          if (isShowing) on.onErrorClear();
        }}
        enableCreditCardSelectAfterAdd
        onCreditCardSelect={({ creditCard, isByItself }) => isByItself || on.onSubmit(creditCard)}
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
