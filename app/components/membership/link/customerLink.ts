import { makeAutoObservable } from 'mobx';
import { readApiError } from '../../../platform/http/apiFailure';
import { recoverLostResponse } from '../../../platform/http/lostResponses';
import { getErrorText } from '../../../shared/forms/errorText';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { AccountImport } from './accountImport';
import { CustomerLinkDialog } from './CustomerLinkDialog';
import * as api from './customerLinkApi';
import { texts } from './texts';

/** Send a code, enter the code, or success. */
export type LinkStage = '' | 'link' | 'confirm';

export interface LinkOptions {
  startStage?: LinkStage;
  /** True if the shopper may postpone the link. */
  linkLater?: boolean;
}

/** Set if the shopper has postponed the link. */
const POSTPONED_KEY = 'tl_linklater';

/** Links the shopper's account with the Trellisco account, which deliveries require. */
export class CustomerLink {
  private pendingDialog: Promise<void> | undefined;
  private pendingLink: Promise<boolean> | undefined;
  /** False in the checkout, or if any caller of the open dialog requires the link. */
  canLinkLater = true;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** Rejects if the dialog is dismissed. Calls while it is open share its result. */
  openModal({ startStage, linkLater = true }: LinkOptions = {}) {
    this.canLinkLater = linkLater && (this.pendingDialog ? this.canLinkLater : !this.isInCheckout);
    this.pendingDialog ??= this.open(startStage).finally(() => this.onDialogEnd());
    return this.pendingDialog;
  }

  private onDialogEnd() {
    this.pendingDialog = undefined;
  }

  private async open(startStage: LinkStage = '') {
    const { auth, get, modals } = this.services;
    await auth.getProfile();
    // Wait for the import dialog: an imported account needs no code.
    await get(AccountImport).dialogClosed;
    const options = { backdrop: 'static', label: texts.trellisco.deliveryByTrellisco } as const;
    await modals.open(() => CustomerLinkDialog, { startStage }, options).result;
  }

  /** For requests that require the link. Opens the dialog only if the accounts can't be linked without a code. */
  async link() {
    const isLinked = await this.hasAccountBeenCreated().catch(() => false);
    if (!isLinked) await this.openModal();
  }

  async shouldShowModal() {
    const { auth, config, legacyStorage } = this.services;
    const { intent } = auth.getContext();
    if (!config.trellisco.enableAccountLinking || auth.user?.status === 'trial') return false;
    if ((intent && intent !== 'delivery') || auth.user?.tl_linked) return false;
    const isLinked = await succeeds(this.hasAccountBeenCreated());
    return !isLinked && (this.isInCheckout || !legacyStorage.getItem(POSTPONED_KEY));
  }

  /** `isStillNeeded` is called after the server check, right before the dialog opens. */
  async openIfNeeded(options?: LinkOptions, isStillNeeded = () => true) {
    if ((await this.shouldShowModal()) && isStillNeeded()) await this.openModal(options);
  }

  /**
   * Links the accounts without a code, if possible. Resolves to `false` if there is no account to link. Rejects if a
   * code is required.
   */
  hasAccountBeenCreated() {
    this.pendingLink ??= this.linkWithoutCode().finally(() => this.onLinkEnd());
    return this.pendingLink;
  }

  private onLinkEnd() {
    this.pendingLink = undefined;
  }

  private async linkWithoutCode() {
    const { auth, errorModalService } = this.services;
    try {
      const user = await api.retryLinking(this.services);
      auth.updateLocalUser(user);
      if (user.tl_linked) return true;
    } catch (failure) {
      if (readApiError(failure).status === 400) return false;
      await errorModalService.showMessage(getErrorText(failure));
    }
    throw new Error('The accounts are not linked');
  }

  sendLinkCode() {
    return api.sendLinkCode(this.services);
  }

  /** A code is valid once, so a lost response is recovered from the user record. */
  async verifyLinkCode(code: string) {
    const { analytics, auth, cartService, legacyStorage, reservationService } = this.services;
    const findLinked = async () => {
      const user = await auth.fetch();
      return user.tl_linked ? user : undefined;
    };
    auth.updateLocalUser(await recoverLostResponse(api.verifyLinkCode(this.services, code), findLinked));
    legacyStorage.removeItem(POSTPONED_KEY);
    // Without the link, the server rejects requests for delivery timeslots.
    void reservationService.updateTimeslotPreview(cartService.getCartId(), false);
    analytics.logEvent('trellisco account linked', 'linked');
  }

  linkLater() {
    this.services.legacyStorage.setItem(POSTPONED_KEY, true);
  }

  private get isInCheckout() {
    const { globals, urlService } = this.services.router;
    return urlService.path().includes('checkout') || Boolean(globals.$current.includes['main.checkout']);
  }
}
