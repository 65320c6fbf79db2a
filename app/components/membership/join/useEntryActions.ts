/*
 * Turns clicks on the membership offer into a dialog, a login or the account link, and reloads the
 * page state when the outcome may change what the page shows. Both dialog actions pass their
 * dialog to one shared handler, which waits for the result and then goes home, reloads or does
 * nothing. The dialog components are imported inside the loaders given to the modal service, so
 * they aren't static imports of this module.
 */
import { succeeds } from '../../../shared/util/succeeds';
import { useServices } from '../../../shell/services';
import { LOGIN_CONTEXTS } from '../../account/login/loginContexts';
import { SOCIAL_SIGN_ON_PROVIDERS } from '../../account/login/providers';
import { SocialSignOnService } from '../../account/login/socialSignOnService';
import { Membership } from '../express/membership';
import { texts } from './texts';

/** Click handlers of the membership offer. */
export function useEntryActions(planId: number | undefined, showForm: () => void) {
  const { auth, errorInspector, get, modals, mobileService, registrationService, rootScope, router } = useServices();
  const { settings } = get(Membership);
  const options = { backdrop: 'static', keyboard: false, size: mobileService.isMobile ? 'full' : undefined } as const;

  /** Also refreshes the page if the dialog was dismissed while the purchase was pending. */
  async function handleDialogEnd(dialog: { result: Promise<void> }) {
    const isDone = await succeeds(dialog.result);
    if (isDone) {
      // If the shopper is already on the home page, no page change closes the dialogs.
      modals.dismissAll();
      return void router.stateService.go('main.home');
    }
    const membership = get(Membership);
    // A purchase still running after the dismissal must settle first, or hasSubscription would be
    // read too early. Its failure is swallowed because the flag alone decides about the reload.
    await membership.pendingSubscribe?.catch(() => {});
    if (membership.hasSubscription) await rootScope.reloadState();
  }

  const linkAccount = () =>
    void get(SocialSignOnService)
      .handleSocialSignOn(SOCIAL_SIGN_ON_PROVIDERS.TRELLISCO_LINK)
      .catch((failure) => errorInspector.showError(failure));

  return {
    async join(status: string) {
      if (status === 'UNAUTHENTICATED') {
        // A logged-in shopper only has to link the Trellisco account.
        if (auth.user?.status !== 'trial') return linkAccount();
        // Reloads only if the login promise resolves; a rejected one ends quietly and leaves the
        // page as it is.
        const login = registrationService.open('login', { loginContext: LOGIN_CONTEXTS.TRELLISCO_EXPRESS });
        return login.then(
          () => rootScope.reloadState(),
          () => {},
        );
      }
      // With the modal flow off, the caller's own form takes over and planId goes unused.
      if (!settings.enableModalSignupFlow) return showForm();
      const load = () => import('./SignupDialog').then((code) => code.SignupDialog);
      await handleDialogEnd(modals.open(load, { planId }, { ...options, label: settings.name }));
    },
    async redeem() {
      const load = () => import('./GiftCardDialog').then((code) => code.GiftCardDialog);
      await handleDialogEnd(modals.open(load, {}, { ...options, label: texts.tlExpress.redeemGiftCard.title }));
    },
    linkAccount,
  };
}
