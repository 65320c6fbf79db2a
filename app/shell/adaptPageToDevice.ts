import { isMobileApp } from './platformChecks';
import type { Services } from './services';

const APP_VIEWPORT = 'width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no, viewport-fit=cover';

/** Sets classes for styles that depend on the iOS app and on mouse or keyboard use. */
export function adaptPageToDevice({ mobileService, rootScope }: Services) {
  rootScope.needsNativeIosStyleFix = isMobileApp() && mobileService.isIOS();
  document.documentElement.classList.toggle('native-ios', rootScope.needsNativeIosStyleFix);
  // The phone app can't be zoomed.
  if (isMobileApp()) document.getElementById('viewport-meta')?.setAttribute('content', APP_VIEWPORT);

  // `using-mouse` hides focus outlines until the Tab key is used.
  const markMouse = (isUsed: boolean) => document.body.classList.toggle('using-mouse', isUsed);
  markMouse(true);
  document.body.addEventListener('mousedown', () => markMouse(true));
  document.body.addEventListener('keydown', (event) => event.key === 'Tab' && markMouse(false));
}
