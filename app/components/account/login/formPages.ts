/*
 * Declares two form pages whose `redirectTo` decides before entry whether the form makes sense.
 * The window title is set on entry and reset on exit.
 */
import type { ReactStateDeclaration } from '@uirouter/react';
import { pageView } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { NewPasswordPage } from '../forms/NewPasswordPage';
import { SocialSignOnPage } from './SocialSignOnPage';
import { texts } from './texts';

const HOME = { state: 'main.home' };

/** Pages with the login form or the form for a new password. */
export default function formPages({ auth, config, titleService }: Services): ReactStateDeclaration[] {
  const withTitle = (title: string) => ({
    onEnter: () => void titleService.setTitle(title),
    onExit: () => titleService.resetTitle(),
  });
  return [
    {
      name: 'main.changePassword',
      redirectTo(transition) {
        // With Gigya the other state handles the reset, so the token check below is skipped.
        if (config.gigya.enabled) return { state: 'main.changePasswordGigya', params: {} };
        const { resetToken } = transition.params();
        // A missing token or the literal text `true` can't identify a reset, so the shopper goes
        // home. `undefined` lets the transition continue.
        return !resetToken || resetToken === 'true' ? HOME : undefined;
      },
      ...withTitle(texts.changePassword),
      ...pageView(NewPasswordPage, { token: (transition) => transition.params().resetToken as string }),
    },
    {
      name: 'main.socialSignOn',
      // This login form is for guests, whose status is `trial`.
      redirectTo: () => (auth.user?.status === 'trial' ? undefined : HOME),
      ...withTitle(texts.socialSignOn),
      ...pageView(SocialSignOnPage, {
        redirect: (transition) => transition.params().redirect as string | undefined,
      }),
    },
  ];
}
