import type { Services } from '../../shell/services';
import { type InAppWindow, shell } from '../device/shell';

// How windows over the app look, as their plug-in wants to be told.
export const BASE = 'transitionstyle=crossdissolve,zoom=no,fullscreen=no';
export const HIDDEN = `${BASE},hidden=yes`;
export const BARE = `${BASE},location=no,toolbar=no,hidenavigationbuttons=yes`;
export const LOG_IN = {
  android: `${BASE},location=yes,hideurlbar=yes`,
  ios: `${BASE},location=no,hidenavigationbuttons=yes,closebuttoncaption=Cancel`,
};

/** The phone's own browser. */
export const SYSTEM = '_system';

/** The page's own, which the app replaces. */
export const pageOpen = window.open;

/**
 * Opens a window over the app. A shell that can't leaves it to the phone, and nobody hears of the window again. It throws
 * when the phone opens none either.
 */
export function openWindow(address: string, target: string, features?: string): InAppWindow | undefined {
  try {
    const { InAppBrowser } = shell.cordova ?? {};
    if (InAppBrowser) return InAppBrowser.open(address, target, features) ?? undefined;
  } catch (failure) {
    console.error(failure);
  }
  // What nobody sees isn't worth a window that everybody sees.
  if (features === HIDDEN) return undefined;
  // The feature "noopener" would hide whether it has opened.
  const page: Window | null = pageOpen.call(window, address, '_blank');
  if (!page) throw new Error(`No window opens for ${target}`);
  page.opener = null;
  return undefined;
}

/** For a shopper who has pressed something: he is told when nothing opens. */
export function openForShopper({ errorModalService }: Services, ...where: Parameters<typeof openWindow>) {
  try {
    return openWindow(...where);
  } catch {
    void errorModalService.tell();
    return undefined;
  }
}
