import { CONTENT_VIEW_SELECTOR, getScrollHeight, getScrollTop, onGrowth } from '../shared/util/pageTools';
import { HistoryEntries } from './historyEntries';
import { PageStatus } from './PageAnnouncer';
import type { Services } from './services';

/** Updates loading bar, scroll position and previous page on each transition. */
export function handlePageChanges(services: Services) {
  const { config, rootScope, router, userOverridesService, utilService } = services;
  const { transitionService } = router;
  const entries = services.get(HistoryEntries);
  const status = services.get(PageStatus);
  let stopRestoring = () => {};

  transitionService.onCreate({}, ({ promise }) => void rootScope.withLoadingBar(promise).catch(() => {}));
  transitionService.onStart({}, ({ promise }) => {
    stopRestoring();
    // Failures are shown as another page or a dialog.
    promise.catch(() => {
      rootScope.isInitialLoad = false;
    });
  });

  transitionService.onSuccess({}, (transition) => {
    rootScope.isInitialLoad = false;
    rootScope.hasNoSession = false;
    if (!router.stateService.includes('main')) rootScope.navigationVersion = 0;
    void userOverridesService.openConfirmation();
    const isReturning = transition.params().norender || transition.params('from').norender;
    rootScope.isRedirecting = Boolean(config.auth.serviceName && isReturning);
    if (!rootScope.isRedirecting) {
      const position = entries.takeScrollPosition();
      status.isScrollRestored = position !== undefined;
      if (position === undefined) scrollToStart(router.urlService.hash(), () => utilService.scrollToTop());
      else stopRestoring = restoreScrollPosition(position, () => utilService.scrollToPosition(position));
    }
    // Delayed, because layers of the previous page unmount first.
    setTimeout(() => entries.pushLayerEntries());
    rootScope.previousState = transition.from().name ?? '';
    rootScope.previousStateParams = transition.params('from');
  });

  const firstPage = transitionService.onSuccess({}, () => {
    firstPage();
    rootScope.broadcast('firstStateChangeSuccess');
    onFirstInteraction(() => {
      rootScope.hasInteracted = true;
    });
  });
}

/** Calls back once, on the first pointer, wheel or key event. */
function onFirstInteraction(callback: () => void) {
  const controller = new AbortController();
  const options = { signal: controller.signal, capture: true, passive: true };
  function handleEvent() {
    controller.abort();
    callback();
  }
  for (const type of ['pointermove', 'pointerdown', 'wheel', 'keydown'])
    window.addEventListener(type, handleEvent, options);
}

/** Scrolls to the anchor of the URL, which is rendered in the next task, else to the top. */
function scrollToStart(anchor: string, scrollToTop: () => void) {
  if (!anchor) return scrollToTop();
  setTimeout(() => {
    const element = document.getElementById(anchor);
    if (element) element.scrollIntoView();
    else scrollToTop();
  });
}

/** Restores a scroll position while the page is still growing. Returns a function that stops it. */
function restoreScrollPosition(position: number, scroll: () => void) {
  const { classList } = document.documentElement;
  // Disables `content-visibility`: estimated heights above the position would shift it.
  classList.toggle('has-returned', position > 0);
  const stopObserving = onGrowth(document.querySelector(CONTENT_VIEW_SELECTOR), () => {
    if (getScrollHeight() > position) scroll();
    return getScrollTop() >= position;
  });
  return () => {
    stopObserving();
    classList.remove('has-returned');
  };
}
