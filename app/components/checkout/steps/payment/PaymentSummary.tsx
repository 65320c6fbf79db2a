/*
 * Shows the chosen payment method in short form: its label, a line that identifies the card or
 * house account, and the gift cards. It only displays what the payment step passes in.
 */
import { observer } from 'mobx-react-lite';
import { Markup } from '../../../../shared/markup/Markup';
import type { CartPayment, GiftCard, PaymentType } from '../../../../shared/records/payment';
import { useServices } from '../../../../shell/services';
import { cardText } from '../../../payment/cards/cardText';
import { getPaymentTypeLabel } from '../../../payment/core/paymentTypes';
import { GiftCardList } from '../../../payment/giftCards/GiftCardList';
import { texts } from './texts';

interface PaymentSummaryProps {
  payment: CartPayment | undefined;
  type: PaymentType | undefined;
  giftCards: readonly GiftCard[];
}

/** Summary shown while the payment step is closed. */
export const PaymentSummary = observer(function PaymentSummary({ payment, type, giftCards }: PaymentSummaryProps) {
  const services = useServices();
  // The cast is for the compiler only: the lookup uses the actual type, and without a type or
  // payment it gives `undefined`.
  const card = payment?.[type as 'auth_capture']?.payment_instrument;
  // Card digits come first, then the house account id. In other cases the value is falsy and the
  // line is omitted.
  const details = card?.last_four_digits
    ? cardText(services, card)
    : type === 'house_account' && payment?.house_account?.id;
  return (
    <>
      <div>{(type && getPaymentTypeLabel(services, type)) || texts.pleaseSelectPaymentMethod}</div>
      {details && <div>{details}</div>}
      {giftCards.length > 0 && (
        <>
          <h3>{texts.giftCards}</h3>
          <GiftCardList cards={giftCards} template={texts.fromGiftCardNew} />
        </>
      )}
      <Markup html={texts.paymentWarning} />
    </>
  );
});
