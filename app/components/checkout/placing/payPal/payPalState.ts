/** State that PayPal redirects to. */
export const PAYPAL_STATE = 'main.checkout.paypal';
/** Storage key for the state from which the shopper went to PayPal. */
export const PAYPAL_ERROR_REDIRECT_KEY = 'paypalErrorRedirect';
