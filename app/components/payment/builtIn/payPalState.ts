/** The page that PayPal sends the shopper back to. */
export const PAYPAL_STATE = 'main.checkout.paypal';
/** Storage key for the name of the page from which the shopper left for PayPal. */
export const PAYPAL_ERROR_REDIRECT_KEY = 'paypalErrorRedirect';
