import { CONTENT_VIEW_SELECTOR, getScrollHeight, getScrollTop, onGrowth } from '../shared/util/pageTools';
import { HistoryEntries } from './historyEntries';
import { PageStatus } from './PageAnnouncer';
import type { Services } from './services';

/** What belongs to every change of page: the loading bar, where the page stands, and where the shopper came from. */
export function handlePageChanges(services: Services) {
  const { config, rootScope, router, userOverridesService, utilService } = services;
  const { transitionService } = router;
  const entries = services.get(HistoryEntries);
  const facts = services.get(PageStatus);
  let endReturn = () => {};

  transitionService.onCreate({}, ({ promise }) => void rootScope.withLoadingBar(promise).catch(() => {}));
  transitionService.onStart({}, ({ promise }) => {
    endReturn();
    // Whoever answers a failure does so with another page, or with a window.
    promise.catch(() => {
      rootScope.isInitialLoad = false;
    });
  });

  transitionService.onSuccess({}, (transition) => {
    rootScope.isInitialLoad = false;
    rootScope.hasNoSession = false;
    if (!router.stateService.includes('main')) rootScope.navigationVersion = 0;
    void userOverridesService.handleContextModalDeepLinks();
    const isReturning = transition.params().norender || transition.params('from').norender;
    rootScope.isRedirecting = Boolean(config.auth.serviceName && isReturning);
    if (!rootScope.isRedirecting) {
      const place = entries.takeScrollPosition();
      facts.isScrollRestored = place !== undefined;
      if (place === undefined) showStart(router.urlService.hash(), () => utilService.scrollToTop());
      else endReturn = returnTo(place, () => utilService.scrollToPosition(place));
    }
    // By then those that go with their page have gone.
    setTimeout(() => entries.pushLayerEntries());
    rootScope.previousState = transition.from().name ?? '';
    rootScope.previousStateParams = transition.params('from');
  });

  const firstPage = transitionService.onSuccess({}, () => {
    firstPage();
    rootScope.broadcast('firstStateChangeSuccess');
    awaitShopper(() => rootScope.broadcast('firstAction'));
  });
}

/** Calls back once, when the shopper points, touches, scrolls or types for the first time. */
function awaitShopper(callback: () => void) {
  const listening = new AbortController();
  const options = { signal: listening.signal, capture: true, passive: true };
  function answer() {
    listening.abort();
    callback();
  }
  for (const sign of ['pointermove', 'pointerdown', 'wheel', 'keydown']) window.addEventListener(sign, answer, options);
}

/** The address may name an element of the page, which is drawn by the next turn. */
function showStart(anchor: string, scrollToTop: () => void) {
  if (!anchor) return scrollToTop();
  setTimeout(() => {
    const element = document.getElementById(anchor);
    if (element) element.scrollIntoView();
    else scrollToTop();
  });
}

/** Scrolls to where the shopper left the page, which grows while its goods come. */
function returnTo(place: number, scroll: () => void) {
  const { classList } = document.documentElement;
  // Guessed heights above the place would bring other goods into sight.
  classList.toggle('has-returned', place > 0);
  const endGrowing = onGrowth(document.querySelector(CONTENT_VIEW_SELECTOR), () => {
    if (getScrollHeight() > place) scroll();
    return getScrollTop() >= place;
  });
  return () => {
    endGrowing();
    classList.remove('has-returned');
  };
}
