import { when } from 'mobx';
import { actions } from '../../shell/later';
import type { Services } from '../../shell/services';

/** Milliseconds that the first page has the connection to itself. */
const PAUSE = 2000;

const KINDS: Record<string, string | undefined> = { js: 'script', css: 'style' };

/** Its files are there before the shopper is, and the shop is up to date when he comes back from it. */
export function prepareHostedCheckout(services: Services) {
  const { auth, config } = services;
  when(
    () => Boolean(auth.user) && config.oneCart.enabled,
    () => setTimeout(() => void preloadOneCartCheckoutBundle(services), PAUSE),
  );
  // The browser's Back shows the page as it was left for the checkout.
  window.addEventListener('pageshow', ({ persisted }) => {
    if (persisted)
      void actions(services)
        .then((code) => services.get(code.OneCartService).catchUp())
        .catch(() => {});
  });
}

async function preloadOneCartCheckoutBundle({ authModule, errorReporting }: Services) {
  try {
    const { assetPaths } = await authModule.api.auth.getOneCartCheckoutAppBundle();
    const links = Object.values(assetPaths).flatMap((href) => {
      const as = KINDS[href.split('.').at(-1) ?? ''];
      return as ? Object.assign(document.createElement('link'), { rel: 'preload', href, as }) : [];
    });
    document.head.append(...links);
  } catch (failure) {
    errorReporting.captureException(failure);
  }
}
