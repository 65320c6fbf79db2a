import { makeAutoObservable } from 'mobx';
import { readApiError } from '../../../platform/http/apiFailure';
import { recoverLostResponse } from '../../../platform/http/lostResponses';
import { succeeds } from '../../../shared/util/succeeds';
import type { Services } from '../../../shell/services';
import { AccountImport } from './accountImport';
import { CustomerLinkDialog } from './CustomerLinkDialog';
import * as api from './customerLinkApi';
import { texts } from './texts';

/** Offers to send a code, takes it, or says that all is done. */
export type LinkStage = '' | 'link' | 'confirm';

export interface LinkOptions {
  startStage?: LinkStage;
  /** The shopper may put it off. */
  linkLater?: boolean;
}

/** The shopper has put it off. */
const POSTPONED_KEY = 'tl_linklater';

/** Links the shopper's account with his account at the maker's own shop, who brings the orders. */
export class CustomerLink {
  private pendingDialog: Promise<void> | undefined;
  private pendingLink: Promise<boolean> | undefined;
  /** Whether the link can be put off: not on the way to an order, nor once somebody asks who can't do without it. */
  canLinkLater = true;

  constructor(private readonly services: Services) {
    makeAutoObservable(this, {}, { deep: false });
  }

  /** Rejects when the window is dismissed. There is one at a time: who asks meanwhile gets its result. */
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
    // One window after the other: whoever brings his account along needs no code.
    await get(AccountImport).dialogClosed;
    const options = { backdrop: 'static', label: texts.trellisco.deliveryByTrellisco } as const;
    await modals.open(() => CustomerLinkDialog, { startStage }, options).result;
  }

  /** For what the server refuses without the link: it needs no code where nobody has to prove anything. */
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

  /** `isWanted` is asked once the server has said that it is needed. */
  async openIfNeeded(options?: LinkOptions, isWanted = () => true) {
    if ((await this.shouldShowModal()) && isWanted()) await this.openModal(options);
  }

  /** Whether the accounts are linked; false where there is nothing to link. Rejects when the shopper has to prove that one is his. */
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
      auth.updateUser(user);
      if (user.tl_linked) return true;
    } catch (failure) {
      const { message, status } = readApiError(failure);
      if (status === 400) return false;
      await errorModalService.showMessage(message);
    }
    throw new Error('The accounts are not linked');
  }

  sendLinkCode() {
    return api.sendLinkCode(this.services);
  }

  /** The code serves once: whether it has, the shopper's record tells. */
  async verifyLinkCode(code: string) {
    const { analytics, auth, legacyStorage } = this.services;
    const findLinked = async () => {
      const user = await auth.fetch();
      return user.tl_linked ? user : undefined;
    };
    auth.updateUser(await recoverLostResponse(api.verifyLinkCode(this.services, code), findLinked));
    legacyStorage.removeItem(POSTPONED_KEY);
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
