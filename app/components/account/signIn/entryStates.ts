/*
 * Declares the router states behind addresses such as /login, /logout and /change-password. The
 * four built by `entry` have no page of their own: once entered, they load `arrive` and pass it
 * the view, the address parameters and, for the login, a context. The password and social sign-on
 * states show a page, but their `redirectTo` can turn the shopper away before it is entered. Work
 * that changes pages again waits for the running transition to end.
 */
import type { RawParams, ReactStateDeclaration, Transition } from '@uirouter/react';
import { page } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { LOGIN_CONTEXTS, type LoginContext } from './loginContexts';
import type { LoginView } from './registrationService';

const HOME = { state: 'main.home' };

/** Runs once the page is entered: what it does is to leave it again. */
const afterEntry =
  (run: (params: RawParams) => Promise<unknown>) =>
  (transition: Transition): void => {
    // Nobody awaits this chain, so a failed page change or a failed `run` ends here instead of as
    // an unhandled rejection.
    transition.promise.then(() => run(transition.params())).catch(() => {});
  };

/** Addresses for mails, host pages and the retailer's site that ask for a sign-in, a sign-out or a new password. */
export function entryStates(services: Services): ReactStateDeclaration[] {
  const entry = (name: string, url: string, view: LoginView, loginContext?: LoginContext) => ({
    name,
    url,
    onEnter: afterEntry(async (params) => {
      // Fetched on entry, so declaring the addresses doesn't load the sign-in code.
      const { arrive } = await import('./arrive');
      await arrive(services, view, params, loginContext);
    }),
  });
  const titled = (key: 'changePassword' | 'socialSignOn') => ({
    onEnter: () => void services.titleService.setTitle(services.lang.values[key]),
    onExit: () => services.titleService.resetTitle(),
  });
  // A function, so the setting is read at each page change and not once when the states are built.
  const hasHostedPasswords = () => services.config.gigya.enabled;

  return [
    entry('main.login', '/login?redirect&norender', 'login', LOGIN_CONTEXTS.MAIN_LOGIN_STATE),
    entry('main.register', '/register?redirect', 'register'),
    entry('main.logout', '/logout?redirect&norender', 'logout'),
    entry('main.forgotPassword', '/forgot-password', 'forgot'),
    {
      name: 'main.changePassword',
      url: '/change-password?resetToken',
      redirectTo(transition) {
        if (hasHostedPasswords()) return { state: 'main.changePasswordGigya', params: {} };
        const { resetToken } = transition.params();
        // With ?resetToken=abc the result is undefined and the page opens. A missing or empty
        // token, or the bare word 'true', leads home.
        return !resetToken || resetToken === 'true' ? HOME : undefined;
      },
      ...titled('changePassword'),
      ...page(() => import('../forms/PasswordForms').then((code) => code.ChangePasswordPage)),
    },
    {
      name: 'main.changePasswordGigya',
      url: '/change-password-gigya?pwrt',
      onEnter: afterEntry(async ({ pwrt }) => {
        // If home can't be entered, this rejects and the reset isn't started.
        await services.router.stateService.go('main.home');
        if (hasHostedPasswords() && pwrt) await services.gigyaService.gigyaInit('reset', pwrt);
      }),
    },
    {
      name: 'main.socialSignOn',
      url: '/social-sign-on?redirect',
      // Without a user `isGuest` is false as well, so that case goes home too.
      redirectTo: () => (isGuest(services) ? undefined : HOME),
      ...titled('socialSignOn'),
      ...page(() => import('./SocialSignOnPage').then((code) => code.SocialSignOnPage), {
        redirect: (transition) => transition.params().redirect as string | undefined,
      }),
    },
  ];
}

const isGuest = ({ auth }: Services) => auth.user?.status === 'trial';
