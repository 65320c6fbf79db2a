/*
 * Joins this gateway's texts with those of the parent folder through defineTexts. Months are keyed
 * by number without a leading zero: '3' finds March, '03' finds nothing. The returnCodeLangMap is
 * typed as an open record, so looking up an unlisted code compiles but yields undefined, and the
 * caller needs a fallback.
 */
import { defineTexts } from '../../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    /** Also passed to the provider's iframe. */
    colpay: {
      defaultErrorMessage:
        "We're Sorry!<br/><br/>We are unable to process your credit card at this time. Please try again or pay using a different card.",
      months: {
        '1': 'January',
        '2': 'February',
        '3': 'March',
        '4': 'April',
        '5': 'May',
        '6': 'June',
        '7': 'July',
        '8': 'August',
        '9': 'September',
        '10': 'October',
        '11': 'November',
        '12': 'December',
      },
      placeholderText: { accountNumber: 'Card Number', cvv: 'CVV' },
      returnCodeLangMap: {
        NAME_OR_ZIP: 'Please ensure the card holder name and zip/postal code are correct.',
        VALIDATION: 'Please check your credit card details are correct.',
      } as Record<string, string>,
      tooltipText: '3 digit code on the back of your card (For Amex: 4 digit code on the front)',
    },
  },
  parentTexts,
);
