/*
 * Lets the shopper pick or add a card for the membership, using the Stripe form inside a
 * membership dialog. The current card goes into a local payment, whose properties feed the form.
 * Choosing a card closes the dialog with that card as its result, while closing the window or
 * cancelling the form dismisses it without one.
 */
import { observer } from 'mobx-react-lite';
import type { DialogProps } from '../../../shared/modals/modals';
import type { PaymentInstrument } from '../../../shared/records/payment';
import { useServices } from '../../../shell/services';
import { StripePaymentForm } from '../../payment/gateways/stripe/StripePaymentForm';
import { useLocalPayment } from '../../payment/gateways/useLocalPayment';
import { texts as paymentTexts } from '../../payment/texts';
import { Membership } from '../express/membership';
import { ExpressDialog } from '../layout/ExpressDialog';
import { texts } from './texts';

interface CardDialogProps extends DialogProps<PaymentInstrument> {
  /** Card that currently pays the membership. */
  currentCard?: PaymentInstrument;
}

/** Selects the card that will pay the membership. */
export const CardDialog = observer(function CardDialog({ currentCard, close, dismiss }: CardDialogProps) {
  const { enableRetailerTheme } = useServices().get(Membership).settings;
  const localPayment = useLocalPayment({ auth_capture: { payment_instrument: currentCard } });
  // `isAutomatic || close(creditCard)` closes the dialog only for a choice the shopper made.
  // Without the check, a selection that the form makes by itself would end the dialog at once.
  return (
    <ExpressDialog title={texts.changePaymentMethod} onClose={() => dismiss()}>
      <p>{texts.chooseAPayment}</p>
      <StripePaymentForm
        {...localPayment}
        hideTitle
        useTlTheme={!enableRetailerTheme}
        paymentContext="express"
        addCardLabel={paymentTexts.addNewCard}
        enableFormBackground
        enableCancelFormButton
        onCancelFormClick={() => dismiss()}
        enableCreditCardSelectAfterAdd
        onCreditCardSelect={({ creditCard, isAutomatic }) => isAutomatic || close(creditCard)}
      />
    </ExpressDialog>
  );
});
