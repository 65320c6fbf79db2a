import { recoverLostResponse } from '../../../platform/http/lostResponses';
import type { DialogContent, DialogProps } from '../../../shared/modals/modals';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { AccountImportErrorModal, AccountImportModal, AccountImportSuccessModal } from './AccountImportDialogs';
import { texts } from './texts';

/** Brings the shopper's account at the maker's own shop along: membership, cards, addresses and orders. */
export class AccountImport {
  /** An offer that waits until this page is reached, and the sign-in that it follows. */
  blockingStateTransition = '';
  loginContext: unknown = undefined;
  /** Resolves when what is shown of the import is closed. */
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
    // He is asked once more another time.
    this.services.auth.updateProfile({ tl_import_opt_out: true }).catch(() => {});
  }

  /** The code of the maker's sign-in page links the accounts. The shopper goes on where he was. */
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

  /** Answers whether the shopper's accounts are linked, which his record tells. */
  private linkAccount(answer: { code: string; redirect_response: string }) {
    const { auth, authModule } = this.services;
    const linking = authModule.api.auth.linkAccount(answer).then(() => auth.fetch().catch(() => {}));
    return succeeds(recoverLostResponse<unknown>(linking, async () => (await auth.fetch()).tl_linked));
  }

  /** Whoever leaves it with Escape has answered too. */
  private async openDialog(Content: DialogContent<DialogProps>) {
    const { modals } = this.services;
    this.dialogClosed = modals.open(Content, {}, { backdrop: 'static', label: texts.tlImportAccount.title }).closed;
    await this.dialogClosed;
  }
}
