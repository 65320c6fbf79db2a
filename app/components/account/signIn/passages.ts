import type { Services } from '../../../shell/services';

const PASSAGES = new Set([
  'socialSignOn',
  'main.login',
  'main.register',
  'main.logout',
  'main.forgotPassword',
  'main.changePasswordGigya',
]);

/** Pages that only lead on to another one leave the browser's history with it: Back would run them again. */
export function forgetPassages({ router }: Services) {
  router.transitionService.onBefore({ from: (state) => PASSAGES.has(state?.name ?? '') }, (transition) => {
    const options = transition.options();
    if (options.location) options.location = 'replace';
  });
}
