import { recoverLostResponse } from '../../../platform/http/lostResponses';
import { AuthApi } from '../../../platform/session/authApi';
import type { DialogContent, DialogProps } from '../../../shared/modals/modals';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { AccountImportErrorModal, AccountImportModal, AccountImportSuccessModal } from './AccountImportDialogs';
import { texts } from './texts';

/** Imports the shopper's Trellisco account: membership, cards, addresses and orders. */
export class AccountImport {
  /** Page after which a deferred import dialog opens, with the login context it belongs to. */
  private blockingStateTransition = '';
  loginContext: unknown = undefined;
  /** Resolves once no import dialog is open. */
  dialogClosed: Promise<unknown> = Promise.resolve();

  constructor(private readonly services: Services) {
    services.router.transitionService.onSuccess({}, (transition) => {
      if (!this.blockingStateTransition || transition.to().name !== this.blockingStateTransition) return;
      const { loginContext } = this;
      this.defer('', undefined);
      void this.openModal(loginContext);
    });
  }

  defer(page: string, loginContext: unknown) {
    this.blockingStateTransition = page;
    this.loginContext = loginContext;
  }

  shouldOpenModal(loginContext: unknown) {
    const { auth, config, router } = this.services;
    const { tl_import_opt_out, tl_user_id, status } = auth.user ?? {};
    const contexts = new Map<unknown, boolean>(Object.entries(config.tlImportAccountModalEnablePopup));
    const isBanned = config.tlImportAccountModalBannedPopupRoutes.some(
      (name) => router.globals.$current.includes[name],
    );
    return Boolean(
      config.tlImportAccount &&
        tl_user_id &&
        status !== 'trial' &&
        !tl_import_opt_out &&
        !isBanned &&
        contexts.get(loginContext),
    );
  }

  async openModal(loginContext: unknown) {
    if (this.shouldOpenModal(loginContext)) await this.open();
  }

  open() {
    return this.openDialog(() => AccountImportModal);
  }

  updateUserTlOptOut() {
    // If the request fails, the shopper is asked again next time.
    this.services.auth.updateProfile({ tl_import_opt_out: true }).catch(() => {});
  }

  /** Links the accounts with the code from the Trellisco login page and returns to the previous page. */
  async handleSocialSignOnSuccess(code: string, redirect_response: string) {
    const { analytics, auth, config, legacyStorage, redirectService, router } = this.services;
    const { error, success } = texts.tlImportAccount;
    const isFromProfile = legacyStorage.getItem('ignorePostImportModal');
    const isLinked = await this.linkAccount({ code, redirect_response });
    if (isFromProfile && isLinked)
      legacyStorage.setItem('postImportMessage', `${success.inProgress} ${success.pleaseWait}`);
    if (isFromProfile && !isLinked) legacyStorage.setItem('postImportError', error.tryAgain);
    analytics.logSegmentEvent('user.tl_account_import_result', { success: isLinked });

    if (!auth.getContext().intent) auth.setContext({ intent: config.defaultShoppingContext }).catch(() => {});
    await redirectService.loadRedirectUrl({ state: 'main.home' }).catch(() => router.stateService.go('main.home'));
    if (isFromProfile) legacyStorage.removeItem('ignorePostImportModal');
    else await this.openDialog(() => (isLinked ? AccountImportSuccessModal : AccountImportErrorModal));
  }

  /** Resolves to whether the accounts are linked. Recovers a lost response from the user record. */
  private linkAccount(loginReply: { code: string; redirect_response: string }) {
    const { auth, get } = this.services;
    const linking = get(AuthApi)
      .linkAccount(loginReply)
      .then(() => auth.fetch().catch(() => {}));
    return succeeds(recoverLostResponse<unknown>(linking, async () => (await auth.fetch()).tl_linked));
  }

  /** Resolves once the dialog is closed or dismissed. */
  private async openDialog(Content: DialogContent<DialogProps>) {
    const { modals } = this.services;
    this.dialogClosed = modals.open(Content, {}, { backdrop: 'static', label: texts.tlImportAccount.title }).closed;
    await this.dialogClosed;
  }
}
