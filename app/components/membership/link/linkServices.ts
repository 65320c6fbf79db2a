import { loadOnce } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import type { LinkOptions } from './customerLink';

/** Account import and linking are lazy-loaded. */
const loadLinks = loadOnce(() => import('./links'));

/** Offers to import the shopper's Trellisco account. */
export class ImportTlAccountService {
  constructor(private readonly services: Services) {}

  /** Resolves once the dialog is closed, or immediately if it isn't needed. */
  async openModal(loginContext?: unknown) {
    if (!this.services.config.tlImportAccount) return;
    const { AccountImport } = await loadLinks();
    await this.services.get(AccountImport).openModal(loginContext);
  }

  /** Called after the redirect from the Trellisco login page, with a code that links the accounts. */
  async handleSocialSignOnSuccess(code: string, redirectResponse: string) {
    const { AccountImport } = await loadLinks();
    await this.services.get(AccountImport).handleSocialSignOnSuccess(code, redirectResponse);
  }
}

/** Links the shopper's account with a Trellisco account. */
export class TrelliscoCustomerLinkModalService {
  constructor(private readonly services: Services) {}

  /** Resolves to whether the accounts are linked. Rejects if a code is required. */
  async hasAccountBeenCreated() {
    const { CustomerLink } = await loadLinks();
    return this.services.get(CustomerLink).hasAccountBeenCreated();
  }

  /** For requests that require the link. Rejects if the dialog is dismissed. */
  async link() {
    const { CustomerLink } = await loadLinks();
    await this.services.get(CustomerLink).link();
  }

  /** Rejects if the dialog is dismissed. */
  async openModal(options?: LinkOptions) {
    const { CustomerLink } = await loadLinks();
    await this.services.get(CustomerLink).openModal(options);
  }
}

/** Opens the link and import dialogs after a login and in the checkout. */
export function startAccountLinks(services: Services) {
  const { tlImportAccount, trellisco } = services.configConstants;
  if (tlImportAccount || trellisco.enableAccountLinking)
    loadLinks().then(
      ({ handleAccountLinks }) => handleAccountLinks(services),
      () => {},
    );
}
