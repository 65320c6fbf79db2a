import type { RawParams, ReactStateDeclaration, Transition } from '@uirouter/react';
import type { Services } from '../../../shell/services';
import { handleEntryPage } from './handleEntryPage';
import { LOGIN_CONTEXTS, type LoginContext } from './loginContexts';
import type { LoginView } from './registrationService';

/** Runs once the page is entered, since it goes on to another page. */
const runAfterEntry =
  (run: (params: RawParams) => Promise<unknown>) =>
  (transition: Transition): void => {
    transition.promise.then(() => run(transition.params())).catch(() => {});
  };

/** Pages that ask for a sign-in, a sign-out or a new password, and lead on from there. */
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
