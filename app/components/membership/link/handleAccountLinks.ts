/*
 * Decides when the import and link dialogs open, by listening to auth broadcasts, the end of the
 * context selection and page transitions. A page that requires the link and a 'requiredLink' event
 * both lead to requireLink, which asks CustomerLink for the dialog and then goes on or back.
 * Whether a dialog is needed at all is left to CustomerLink and AccountImport.
 */
import type { RawParams, Transition } from '@uirouter/react';
import { succeeds } from '../../../shared/util/succeeds';
import type { Broadcasts } from '../../../shell/rootScope';
import type { Services } from '../../../shell/services';
import { AccountImport } from './accountImport';
import { CustomerLink, type LinkStage } from './customerLink';

/**
 * Each call registers another set of listeners, so it should run once per services object.
 */
export function handleAccountLinks(services: Services) {
  const { config, get, rootScope, router } = services;
  // A dismissed dialog rejects.
  const ignoreRejection = (promise: Promise<unknown>) => void promise.catch(() => {});
  const checkTransition = (transition?: Transition) => {
    if (config.trellisco.enableAccountLinking && transition?.to().data?.requireTLAccountLink)
      ignoreRejection(requireLinkForPage(services, transition));
  };
  rootScope.on('auth', (...event) => ignoreRejection(handleAuthEvent(services, event)));
  rootScope.on('contextSelectionComplete', () => ignoreRejection(get(CustomerLink).openIfNeeded()));
  router.transitionService.onStart({}, checkTransition);
  // The first transition may have started before this code was loaded.
  checkTransition(router.globals.transition ?? router.globals.successfulTransitions.peekTail());
}

interface PageTarget {
  name?: string;
  params: RawParams;
}

/**
 * A missing or empty name leads to main.home. That covers the first transition, which starts from
 * the router's unnamed root state.
 */
const go = ({ router }: Services, { name, params }: PageTarget, options = {}) =>
  router.stateService.go(name || 'main.home', params, options);

/** Opens the link dialog for a page that requires the link. If it is dismissed, returns to the previous page. */
async function requireLink(
  services: Services,
  from: PageTarget,
  to: PageTarget,
  onLinked: () => unknown,
  isStillNeeded?: () => boolean,
) {
  const { router } = services;
  const link = services.get(CustomerLink);
  const startStage: LinkStage = router.stateRegistry.get(to.name ?? '')?.data?.tl_link_start_stage;
  // openIfNeeded also resolves if no dialog was needed or the shopper postponed the link, so true
  // means "not refused". Going back replaces the history entry, so the refused page doesn't stay
  // there.
  const isLinked = await succeeds(link.openIfNeeded({ startStage }, isStillNeeded));
  await (isLinked ? onLinked() : go(services, from, { location: 'replace' }));
}

/** The page is shown behind the dialog. */
async function requireLinkForPage(services: Services, transition: Transition) {
  const { auth, router } = services;
  if (auth.user?.status === 'trial' || auth.getContext().intent !== 'delivery') return;
  const getTarget = (end: 'from' | 'to') => ({ name: transition[end]().name, params: { ...transition.params(end) } });
  // Waits until the page is reached; a failed or superseded transition opens nothing.
  const isSuccessful = await succeeds(transition.promise);
  // The server check takes time. If the shopper has moved on meanwhile, another transition is the
  // latest, so no dialog opens.
  const isCurrent = () => router.globals.successfulTransitions.peekTail() === transition;
  if (isSuccessful) await requireLink(services, getTarget('from'), getTarget('to'), () => {}, isCurrent);
}

/** Opens the import and link dialogs after a login. */
async function handleAuthEvent(services: Services, event: Broadcasts['auth']) {
  // After a login with a state reload, both dialogs may be due. The import starts first and sets
  // dialogClosed before anything is awaited, so the link dialog waits for it.
  const { auth, config, get, router } = services;
  const [imports, link] = [get(AccountImport), get(CustomerLink)];
  const { includes } = router.globals.$current;
  const [name, context] = event;
  if (name === 'requiredLink') {
    const [, state, params, fromState, fromParams] = event;
    // In the checkout, a successful link leads to the cart without params instead of the requested
    // state. The start stage still comes from the requested state.
    const target = includes['main.checkout'] ? { name: 'main.checkout.cart', params: {} } : { name: state, params };
    const from = { name: fromState, params: fromParams };
    await requireLink(services, from, { name: state, params }, () => go(services, target));
  } else if (name === 'userLoggedIn' && config.gigya.enabled) await link.openIfNeeded();
  else if (name === 'postUserLoggedInStateReload') await Promise.all([imports.openModal(context), link.openIfNeeded()]);
  else if (name === 'postUserLoggedInNoStateReload' && includes['main.checkout']) await imports.openModal(context);
  else if (name === 'postUserExternalLoggedIn') {
    // For an in-store cart the offer is deferred: AccountImport keeps the context and opens the
    // dialog after a transition to the review page succeeds.
    const isInStoreList = includes['main.checkout.cartV2'] && auth.getContext().intent === 'instore';
    if (isInStoreList) imports.defer('main.inStoreList.review', context);
    else await imports.openModal(context);
  }
}
