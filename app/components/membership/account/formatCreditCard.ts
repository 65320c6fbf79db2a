import type { PaymentInstrument } from '../../../shared/records/payment';
import { texts } from './texts';

/** "Visa 4242" */
export const formatCreditCard = (card?: PaymentInstrument) =>
  card ? `${card.provider} ${card.last_four_digits}` : texts.noCreditCardSelected;
