/*
 * Builds the router states behind entry URLs. Entering one does no rendering: `runAfterEntry`
 * waits for the transition to end, then `handleEntryPage` redirects and opens the view that the
 * state names. The state for a new password goes home first and then opens the reset dialog.
 */
import type { RawParams, ReactStateDeclaration, Transition } from '@uirouter/react';
import type { Services } from '../../../shell/services';
import { handleEntryPage } from './handleEntryPage';
import { LOGIN_CONTEXTS, type LoginContext } from './loginContexts';
import type { LoginView } from './registrationService';

/** Runs after the transition, because it starts another one. */
const runAfterEntry =
  (run: (params: RawParams) => Promise<unknown>) =>
  (transition: Transition): void => {
    // The parameters are read once the transition has succeeded. The `catch` covers a rejected
    // transition as well as a failed `run`, which would otherwise be unhandled rejections.
    transition.promise.then(() => run(transition.params())).catch(() => {});
  };

/** States that open a login, a logout or the form for a new password and then redirect. */
export default function entryPages(services: Services): ReactStateDeclaration[] {
  const entryPage = (name: string, view: LoginView, loginContext?: LoginContext) => ({
    name,
    onEnter: runAfterEntry((params) => handleEntryPage(services, view, params, loginContext)),
  });
  return [
    entryPage('main.login', 'login', LOGIN_CONTEXTS.MAIN_LOGIN_STATE),
    entryPage('main.register', 'register'),
    entryPage('main.logout', 'logout'),
    entryPage('main.forgotPassword', 'forgot'),
    {
      name: 'main.changePasswordGigya',
      onEnter: runAfterEntry(async ({ pwrt }) => {
        await services.router.stateService.go('main.home');
        if (services.config.gigya.enabled && pwrt) await services.gigyaService.gigyaInit('reset', pwrt);
      }),
    },
  ];
}
