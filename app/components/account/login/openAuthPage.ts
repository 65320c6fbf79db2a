import type { InAppBrowserOptions } from '../../../platform/native/inAppBrowserService';
import { MobileNativeHrefService } from '../../../platform/native/mobileNativeHrefService';
import type { Services } from '../../../shell/services';
import { isSafeUrl } from '../../../shell/urls';

/**
 * Opens the login or logout page of an identity provider: in the phone app as an in-app window, in a browser instead of
 * this page. In a browser the promise stays pending until the shopper navigates back and the page is restored from the
 * back/forward cache, then it rejects.
 */
export async function openAuthPage(services: Services, url: string, options?: InAppBrowserOptions) {
  const { auth, get, mobileService, rootScope, router } = services;
  if (!isSafeUrl(url)) throw new Error(`Missing or unsafe URL of the login page: ${url}`);
  if (mobileService.isMobileApp()) {
    // The storefront has to be visible when the in-app window closes.
    rootScope.isRedirecting = false;
    return get(MobileNativeHrefService).openAuthUrl(url, options);
  }
  // Without an entered page, Back must not lead to the URL that requested the login.
  const { current, transition } = router.globals;
  if (current.name || transition) window.location.assign(url);
  else window.location.replace(url);
  await waitForPageRestore();
  rootScope.isRedirecting = false;
  // The shopper may have logged in before navigating back.
  await auth.reloadIfUserChanged().catch(() => {});
  throw new Error('The shopper has navigated back from the login page');
}

const waitForPageRestore = () =>
  new Promise<void>((resolve) => {
    window.addEventListener('pageshow', function listen({ persisted }) {
      if (!persisted) return;
      window.removeEventListener('pageshow', listen);
      resolve();
    });
  });
