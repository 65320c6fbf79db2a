import type { RawParams, ReactStateDeclaration, Transition } from '@uirouter/react';
import { page } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { NewPasswordPage } from '../forms/NewPasswordPage';
import { arrive } from './arrive';
import { LOGIN_CONTEXTS, type LoginContext } from './loginContexts';
import type { LoginView } from './registrationService';
import { SocialSignOnPage } from './SocialSignOnPage';
import { texts } from './texts';

const HOME = { state: 'main.home' };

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
  const titled = (key: 'changePassword' | 'socialSignOn') => ({
    onEnter: () => void services.titleService.setTitle(texts[key]),
    onExit: () => services.titleService.resetTitle(),
  });
  const hasHostedPasswords = () => services.config.gigya.enabled;

  return [
    entry('main.login', 'login', LOGIN_CONTEXTS.MAIN_LOGIN_STATE),
    entry('main.register', 'register'),
    entry('main.logout', 'logout'),
    entry('main.forgotPassword', 'forgot'),
    {
      name: 'main.changePassword',
      redirectTo(transition) {
        if (hasHostedPasswords()) return { state: 'main.changePasswordGigya', params: {} };
        const { resetToken } = transition.params();
        return !resetToken || resetToken === 'true' ? HOME : undefined;
      },
      ...titled('changePassword'),
      ...page(NewPasswordPage, { token: (transition) => transition.params().resetToken as string }),
    },
    {
      name: 'main.changePasswordGigya',
      onEnter: afterEntry(async ({ pwrt }) => {
        await services.router.stateService.go('main.home');
        if (hasHostedPasswords() && pwrt) await services.gigyaService.gigyaInit('reset', pwrt);
      }),
    },
    {
      name: 'main.socialSignOn',
      redirectTo: () => (isGuest(services) ? undefined : HOME),
      ...titled('socialSignOn'),
      ...page(SocialSignOnPage, {
        redirect: (transition) => transition.params().redirect as string | undefined,
      }),
    },
  ];
}

const isGuest = ({ auth }: Services) => auth.user?.status === 'trial';
