import { when } from 'mobx';
import { loadActions } from '../../shell/lazyLoading';
import type { Services } from '../../shell/services';
import { AuthApi } from './authApi';

/** In milliseconds. Leaves the bandwidth to the first page. */
const PRELOAD_DELAY = 2000;

const PRELOAD_TYPES: Record<string, string | undefined> = { js: 'script', css: 'style' };

/** Preloads the assets of the hosted checkout, and refreshes the storefront after the Back button left it. */
export function prepareHostedCheckout(services: Services) {
  const { auth, config } = services;
  when(
    () => Boolean(auth.user) && config.oneCart.enabled,
    () => setTimeout(() => void preloadOneCartCheckoutBundle(services), PRELOAD_DELAY),
  );
  // Restored from the back/forward cache: the cart may have been ordered.
  window.addEventListener('pageshow', ({ persisted }) => {
    if (persisted)
      void loadActions(services)
        .then((code) => services.get(code.OneCartService).refreshAfterReturn())
        .catch(() => {});
  });
}

async function preloadOneCartCheckoutBundle({ errorReporting, get }: Services) {
  try {
    const { assetPaths } = await get(AuthApi).getOneCartCheckoutAppBundle();
    const links = Object.values(assetPaths).flatMap((href) => {
      const as = PRELOAD_TYPES[href.split('.').at(-1) ?? ''];
      return as ? Object.assign(document.createElement('link'), { rel: 'preload', href, as }) : [];
    });
    document.head.append(...links);
  } catch (failure) {
    errorReporting.captureException(failure);
  }
}
