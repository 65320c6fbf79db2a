import type { RawParams, Transition } from '@uirouter/react';
import { succeeds } from '../../../shared/util/succeeds';
import type { Broadcasts } from '../../../shell/rootScope';
import type { Services } from '../../../shell/services';
import { AccountImport } from './accountImport';
import { CustomerLink, type LinkStage } from './customerLink';

export function handleAccountLinks(services: Services) {
  const { config, get, rootScope, router } = services;
  // Whoever dismisses a window has answered.
  const ignoreRejection = (answer: Promise<unknown>) => void answer.catch(() => {});
  const follow = (transition?: Transition) => {
    if (config.trellisco.enableAccountLinking && transition?.to().data?.requireTLAccountLink)
      ignoreRejection(requireLinkForPage(services, transition));
  };
  rootScope.on('auth', (...event) => ignoreRejection(handleAuthEvent(services, event)));
  rootScope.on('contextSelectionComplete', () => ignoreRejection(get(CustomerLink).openIfNeeded()));
  router.transitionService.onStart({}, follow);
  // The first page may have been quicker.
  follow(router.globals.transition ?? router.globals.successfulTransitions.peekTail());
}

interface PageTarget {
  name?: string;
  params: RawParams;
}

const go = ({ router }: Services, { name, params }: PageTarget, options = {}) =>
  router.stateService.go(name || 'main.home', params, options);

/** Asks for the link that a page needs. Who dismisses that goes back to where he came from. */
async function requireLink(services: Services, from: PageTarget, to: PageTarget, goOn: () => unknown, isWanted?: () => boolean) {
  const { router } = services;
  const link = services.get(CustomerLink);
  const startStage: LinkStage = router.stateRegistry.get(to.name ?? '')?.data?.tl_link_start_stage;
  const isLinked = await succeeds(link.openIfNeeded({ startStage }, isWanted));
  await (isLinked ? goOn() : go(services, from, { location: 'replace' }));
}

/** The page shows meanwhile. */
async function requireLinkForPage(services: Services, transition: Transition) {
  const { auth, router } = services;
  if (auth.user?.status === 'trial' || auth.getContext().intent !== 'delivery') return;
  const place = (end: 'from' | 'to') => ({ name: transition[end]().name, params: { ...transition.params(end) } });
  const isThere = await succeeds(transition.promise);
  const stillShows = () => router.globals.successfulTransitions.peekTail() === transition;
  if (isThere) await requireLink(services, place('from'), place('to'), () => {}, stillShows);
}

/** What follows a sign-in, as far as it concerns the shopper's account at the maker's. */
async function handleAuthEvent(services: Services, event: Broadcasts['auth']) {
  const { auth, config, get, router } = services;
  const [imports, link] = [get(AccountImport), get(CustomerLink)];
  const { includes } = router.globals.$current;
  const [name, context] = event;
  if (name === 'requiredLink') {
    const [, state, params, fromState, fromParams] = event;
    const target = includes['main.checkout'] ? { name: 'main.checkout.cart', params: {} } : { name: state, params };
    const from = { name: fromState, params: fromParams };
    await requireLink(services, from, { name: state, params }, () => go(services, target));
  } else if (name === 'userLoggedIn' && config.gigya.enabled) await link.openIfNeeded();
  else if (name === 'postUserLoggedInStateReload') await Promise.all([imports.openModal(context), link.openIfNeeded()]);
  else if (name === 'postUserLoggedInNoStateReload' && includes['main.checkout']) await imports.openModal(context);
  else if (name === 'postUserExternalLoggedIn') {
    const isListed = includes['main.checkout.cartV2'] && auth.getContext().intent === 'instore';
    if (isListed) imports.defer('main.inStoreList.review', context);
    else await imports.openModal(context);
  }
}
