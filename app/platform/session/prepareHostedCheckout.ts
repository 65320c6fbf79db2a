import { when } from 'mobx';
import { actions } from '../../shell/later';
import type { Services } from '../../shell/services';

/** Milliseconds that the first page has the connection to itself. */
const PAUSE = 2000;

/** Its files are there before the shopper is, and the shop is up to date when he comes back from it. */
export function prepareHostedCheckout(services: Services) {
  const { auth, config } = services;
  const preload = () =>
    void import('./preloadCheckout').then((code) => code.preloadOneCartCheckoutBundle(services)).catch(() => {});
  when(
    () => Boolean(auth.user) && config.oneCart.enabled,
    () => setTimeout(preload, PAUSE),
  );
  // The browser's Back shows the page as it was left for the checkout.
  window.addEventListener('pageshow', ({ persisted }) => {
    if (persisted)
      void actions(services)
        .then((code) => services.get(code.OneCartService).catchUp())
        .catch(() => {});
  });
}
