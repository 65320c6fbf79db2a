import { wording } from '../../shell/wording';

/** Texts of screens that are still to come; each goes to the room that shows it. */
export const texts = wording({
  addACard: 'Add a Card',
  addCard: 'Add Card',
  addNewCard: 'Add New Card',
  addYourCard: 'Add your card',
  avsError:
    "We're Sorry! We are unable to process your credit card at this time. Please try again or pay using a different card.",
  cancelTransaction: 'Cancel Transaction',
  cardEnding: '${cardName} ending in ${cardNumber}',
  cardExpiring: '(exp. ${month} / ${year})',
  choosePaymentMethod: 'Choose this payment method',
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
  creditCardFields: {
    cardDescription: 'Card Description',
    cardHolderName: 'Card Holder Name',
    cardNumber: 'Card Number',
    cvvCode: 'CVV Code',
    error: 'Please ensure all fields are complete and valid',
    selectMonth: 'Select Month',
    selectYear: 'Select Year',
    zipCode: 'ZIP Code',
  },
  cvvError:
    "We're Sorry! We are unable to process your credit card at this time. Please try again or pay using a different card.",
  deferredAuthCaptureMessage:
    'Please ensure your card is valid with sufficient funds before you receive the order. Failed payment will result in your order being cancelled.',
  delete: 'Delete',
  deleteCard: 'Delete Card',
  deleteCardMessage: 'Are you sure you want to delete ${cardName} ending in ${cardNumber}?',
  deleteCreditCardMessage: 'Are you sure you want to delete your credit card ending with <b>${digits}</b>?',
  enterAccount: 'Enter Your ${account}',
  fillRequiredInfoErrorMessage: 'Please fill out all required information',
  firstDataMemo: 'Secure payment processing provided by First Data Corporation',
  firstDataV2: {
    defaultErrorMessage:
      "We're Sorry! An error occurred processing your credit card, please try again. If the list of cards contains your card, delete that card first.",
  },
  fromGiftCard: 'from gift card #${number}',
  fromGiftCardNew: '- Gift card #${number}',
  giftCard: {
    enterAmount: '$ Amount',
    enterGiftCard: 'Gift Card Number',
    invalidFields: 'You must enter a gift card and an amount.',
    invalidLength: 'Gift card must be ${giftCardLength} characters.',
    title: 'Add Gift Card',
  },
  giftCardHeader: 'Add a Gift Card',
  giftCards: 'Gift Cards',
  houseAccountDigits: 'House Account - ${digitLength} digits',
  paypalCheckoutNotice:
    'Click "Save" to continue. After placing the order, you\'ll be directed to PayPal to complete your purchase.',
  saveInProfile: 'Save in Profile',
  selectACard: 'Select A Card',
  subscribe: 'Subscribe',
  subscribedTo: 'You are subscribing to',
  subscriptionExpiry: 'Expires in ${endDate} days',
  timedout: 'Connection timed out.',
  tooManyRetriesError: 'You have tried too many times, please try again in an hour.',
  updateCreditCard: 'Update Credit Card',
  waitingPayPal: 'Waiting for Paypal...',
});
