import type { Services } from '../../../../shell/services';
import { OrderOverlay } from '../orderOverlay';

/** Storage key for the state from which the shopper went to PayPal. */
export const PAYPAL_ERROR_REDIRECT_KEY = 'paypalErrorRedirect';

/**
 * Leaves the shop for the provider's page. `OrderChoices` restores the order after the return, and `placePayPalOrder`
 * places it.
 */
export function openPaymentPage({ get, legacyStorage, router }: Services, url: string): Promise<never> {
  legacyStorage.setItem(PAYPAL_ERROR_REDIRECT_KEY, router.globals.current.name);
  // The shopper may cancel before the other page has loaded.
  get(OrderOverlay).close();
  window.location.assign(url);
  return new Promise(() => {});
}
