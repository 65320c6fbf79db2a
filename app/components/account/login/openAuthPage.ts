import type { InAppBrowserOptions } from '../../../platform/native/inAppBrowserService';
import { MobileNativeHrefService } from '../../../platform/native/mobileNativeHrefService';
import type { Services } from '../../../shell/services';
import { isSafeUrl } from '../../../shell/urls';

/**
 * Opens somebody else's page for signing in or out: over the shop in the phone app, in its place in a browser. There the
 * promise only settles when the shopper turns back and the browser shows this page as it was left: it then rejects.
 */
export async function openAuthPage(services: Services, address: string, options?: InAppBrowserOptions) {
  const { auth, get, mobileService, rootScope, router } = services;
  if (!isSafeUrl(address)) throw new Error('The sign-in page has no address');
  if (mobileService.isMobileApp()) {
    // The sign-in page lies over the shop, which shows again when it is closed.
    rootScope.isRedirecting = false;
    return get(MobileNativeHrefService).openAuthUrl(address, options);
  }
  // Without a page of the shop yet, Back must not lead to the address that asked for the sign-in.
  const { current, transition } = router.globals;
  if (current.name || transition) window.location.assign(address);
  else window.location.replace(address);
  await waitForPageRestore();
  rootScope.isRedirecting = false;
  // The shopper may have signed in before turning back.
  await auth.reloadIfUserChanged().catch(() => {});
  throw new Error('The sign-in page was left');
}

const waitForPageRestore = () =>
  new Promise<void>((resolve) => {
    window.addEventListener('pageshow', function listen({ persisted }) {
      if (!persisted) return;
      window.removeEventListener('pageshow', listen);
      resolve();
    });
  });
