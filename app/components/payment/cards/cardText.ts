import type { PaymentInstrument } from '../../../shared/records/payment';
import type { Services } from '../../../shell/services';
import { texts } from './texts';

/** Name that the server gives to cards entered on a provider's page. */
const DEFAULT_NAME = 'card';

/** "Visa ending in 4242" */
export function cardText({ lang }: Services, { last_four_digits, name, provider }: PaymentInstrument, hasName = true) {
  const cardName = (hasName && name !== DEFAULT_NAME && name) || provider;
  return lang.templateAsString(texts.cardEnding, { cardName, cardNumber: last_four_digits });
}

/** "(exp. 03 / 2027)" */
export function expiryText({ lang }: Services, { exp_month, exp_year }: PaymentInstrument) {
  const month = String(Number(exp_month) || 0).padStart(2, '0');
  return lang.templateAsString(texts.cardExpiring, { month, year: exp_year });
}
