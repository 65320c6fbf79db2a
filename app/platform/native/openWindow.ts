import type { Services } from '../../shell/services';
import { type InAppWindow, shell } from '../device/shell';

// Feature strings of the in-app browser plug-in.
export const BASE_FEATURES = 'transitionstyle=crossdissolve,zoom=no,fullscreen=no';
export const HIDDEN_FEATURES = `${BASE_FEATURES},hidden=yes`;
export const BARE_FEATURES = `${BASE_FEATURES},location=no,toolbar=no,hidenavigationbuttons=yes`;
export const LOGIN_FEATURES = {
  android: `${BASE_FEATURES},location=yes,hideurlbar=yes`,
  ios: `${BASE_FEATURES},location=no,hidenavigationbuttons=yes,closebuttoncaption=Cancel`,
};

/** Window target that opens the phone's default browser. */
export const SYSTEM_BROWSER = '_system';

/** The original `window.open`: `InAppBrowserService` replaces it. */
export const pageOpen = window.open;

/**
 * Opens an in-app window. Without the plug-in it falls back to the phone's browser and returns `undefined`. Throws if
 * that is blocked, too.
 */
export function openWindow(url: string, target: string, features?: string): InAppWindow | undefined {
  try {
    const { InAppBrowser } = shell.cordova ?? {};
    if (InAppBrowser) return InAppBrowser.open(url, target, features) ?? undefined;
  } catch (failure) {
    console.error(failure);
  }
  // The fallback can't hide a window.
  if (features === HIDDEN_FEATURES) return undefined;
  // With "noopener" `open` would always return null, even after success.
  const page: Window | null = pageOpen.call(window, url, '_blank');
  if (!page) throw new Error(`The browser blocked the window "${target}"`);
  page.opener = null;
  return undefined;
}

/** Shows an error message instead of throwing. */
export function openWindowOrShowError({ errorModalService }: Services, ...where: Parameters<typeof openWindow>) {
  try {
    return openWindow(...where);
  } catch {
    void errorModalService.showMessage();
    return undefined;
  }
}
