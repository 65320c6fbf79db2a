import type { RawParams, ReactStateDeclaration, Transition } from '@uirouter/react';
import type { Services } from '../../../shell/services';
import { arrive } from './arrive';
import { LOGIN_CONTEXTS, type LoginContext } from './loginContexts';
import type { LoginView } from './registrationService';

/** Runs once the page is entered, since it goes on to another page. */
const afterEntry =
  (run: (params: RawParams) => Promise<unknown>) =>
  (transition: Transition): void => {
    transition.promise.then(() => run(transition.params())).catch(() => {});
  };

/** Pages that ask for a sign-in, a sign-out or a new password, and lead on from there. */
export default function entryPages(services: Services): ReactStateDeclaration[] {
  const entry = (name: string, view: LoginView, loginContext?: LoginContext) => ({
    name,
    onEnter: afterEntry((params) => arrive(services, view, params, loginContext)),
  });
  return [
    entry('main.login', 'login', LOGIN_CONTEXTS.MAIN_LOGIN_STATE),
    entry('main.register', 'register'),
    entry('main.logout', 'logout'),
    entry('main.forgotPassword', 'forgot'),
    {
      name: 'main.changePasswordGigya',
      onEnter: afterEntry(async ({ pwrt }) => {
        await services.router.stateService.go('main.home');
        if (services.config.gigya.enabled && pwrt) await services.gigyaService.gigyaInit('reset', pwrt);
      }),
    },
  ];
}
