import { isMobileApp } from './platformChecks';
import type { Services } from './services';

const APP_VIEWPORT = 'width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no, viewport-fit=cover';

/** What the storefront does for, and hears from, whatever stands around it: device, host page, the retailer's site. */
export function listenToHosts(services: Services) {
  const {
    appEventBus,
    catalogCategoriesService,
    config,
    kovraCommInterceptorService,
    kovraCommService,
    mobileService,
    rootScope,
  } = services;
  const { GETADDITIONALCONTEXTDETAILS, KOVRADEBUGMODE } = kovraCommService.EventType;
  kovraCommService.listen(GETADDITIONALCONTEXTDETAILS, () => {
    kovraCommInterceptorService.sendAdditionalContextDetails().catch(console.error);
  });
  kovraCommService.listen(KOVRADEBUGMODE, (event) => kovraCommInterceptorService.handleDebugEvents(event));

  appEventBus.removeAllListeners('reload-angular-state');
  appEventBus.on('reload-angular-state', async () => {
    // The page shows and tells by itself what fails.
    await catalogCategoriesService.fetch(true).catch(() => {});
    await rootScope.reloadState().catch(() => {});
  });

  rootScope.needsNativeIosStyleFix = isMobileApp() && mobileService.getMobileOs() === 'ios';
  document.documentElement.classList.toggle('native-ios', rootScope.needsNativeIosStyleFix);
  // The app's own page is no document to zoom.
  if (isMobileApp()) document.getElementById('viewport-meta')?.setAttribute('content', APP_VIEWPORT);
  markMouseUsers();
  if (config.dotComModule.enableHeaderFooterSync) addHeaderScripts(services);
}

/** Styles may show the focus to those who use the keyboard alone. */
function markMouseUsers() {
  const mark = (isUsingMouse: boolean) => document.body.classList.toggle('using-mouse', isUsingMouse);
  mark(true);
  document.body.addEventListener('mousedown', () => mark(true));
  document.body.addEventListener('keydown', (event) => event.key === 'Tab' && mark(false));
}

function addHeaderScripts({ config }: Services) {
  for (const address of config.dotComModule.headerSyncUrl.scripts) {
    const script = document.createElement('script');
    script.src = `${address}?t=${config.timestamp}`;
    script.async = false;
    document.head.append(script);
  }
}
