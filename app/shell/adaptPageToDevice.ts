import { isMobileApp } from './platformChecks';
import type { Services } from './services';

const APP_VIEWPORT = 'width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no, viewport-fit=cover';

/** Marks the page for styles that depend on the phone app and on how the shopper moves about. */
export function adaptPageToDevice({ mobileService, rootScope }: Services) {
  rootScope.needsNativeIosStyleFix = isMobileApp() && mobileService.isIOS();
  document.documentElement.classList.toggle('native-ios', rootScope.needsNativeIosStyleFix);
  // The app's own page is no document to zoom.
  if (isMobileApp()) document.getElementById('viewport-meta')?.setAttribute('content', APP_VIEWPORT);

  // The focus may show to those who use the keyboard alone.
  const markMouse = (isUsed: boolean) => document.body.classList.toggle('using-mouse', isUsed);
  markMouse(true);
  document.body.addEventListener('mousedown', () => markMouse(true));
  document.body.addEventListener('keydown', (event) => event.key === 'Tab' && markMouse(false));
}
