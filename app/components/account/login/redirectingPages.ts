import type { Services } from '../../../shell/services';

const REDIRECTING_STATES = new Set([
  'socialSignOn',
  'main.login',
  'main.register',
  'main.logout',
  'main.forgotPassword',
  'main.changePasswordGigya',
]);

/** Replaces the history entries of states that only redirect, because Back would run them again. */
export function replaceRedirectingPages({ router }: Services) {
  router.transitionService.onBefore({ from: (state) => REDIRECTING_STATES.has(state?.name ?? '') }, (transition) => {
    const options = transition.options();
    if (options.location) options.location = 'replace';
  });
}
