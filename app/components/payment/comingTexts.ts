import { wording } from '../../shell/wording';

/** Texts of screens that are still to come; each goes to the room that shows it. */
export const texts = wording({
  avsError:
    "We're Sorry! We are unable to process your credit card at this time. Please try again or pay using a different card.",
  colpay: {
    defaultErrorMessage:
      "We're Sorry!<br/><br/>We are unable to process your credit card at this time. Please try again or pay using a different card.",
    months: {
      '1': 'January',
      '10': 'October',
      '11': 'November',
      '12': 'December',
      '2': 'February',
      '3': 'March',
      '4': 'April',
      '5': 'May',
      '6': 'June',
      '7': 'July',
      '8': 'August',
      '9': 'September',
    },
    placeholderText: {
      accountNumber: 'Card Number',
      cvv: 'CVV',
    },
    returnCodeLangMap: {
      NAME_OR_ZIP: 'Please ensure the card holder name and zip/postal code are correct.',
      VALIDATION: 'Please check your credit card details are correct.',
    },
    tooltipText: '3 digit code on the back of your card (For Amex: 4 digit code on the front)',
  },
  cvvError:
    "We're Sorry! We are unable to process your credit card at this time. Please try again or pay using a different card.",
  firstDataV2: {
    defaultErrorMessage:
      "We're Sorry! An error occurred processing your credit card, please try again. If the list of cards contains your card, delete that card first.",
  },
  timedout: 'Connection timed out.',
});
