import { loadOnce } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import type { LinkOptions } from './customerLink';

/** What brings accounts at the maker's shop along, and links them, comes with the first shopper whom it concerns. */
const loadLinks = loadOnce(() => import('./links'));

/** Offers to bring along the shopper's account at the maker's own shop. */
export class ImportTlAccountService {
  constructor(private readonly services: Services) {}

  /** Resolves when the offer is closed, or at once where there is none. */
  async openModal(loginContext?: unknown) {
    if (!this.services.config.tlImportAccount) return;
    const { AccountImport } = await loadLinks();
    await this.services.get(AccountImport).openModal(loginContext);
  }

  /** Back from the maker's sign-in page with a code that links the two accounts. */
  async handleSocialSignOnSuccess(code: string, redirectResponse: string) {
    const { AccountImport } = await loadLinks();
    await this.services.get(AccountImport).handleSocialSignOnSuccess(code, redirectResponse);
  }
}

/** Links the shopper's account with one at the maker's own shop. */
export class TrelliscoCustomerLinkModalService {
  constructor(private readonly services: Services) {}

  /** Whether the accounts are linked. Rejects when the shopper has to prove that one there is his. */
  async hasAccountBeenCreated() {
    const { CustomerLink } = await loadLinks();
    return this.services.get(CustomerLink).hasAccountBeenCreated();
  }

  /** For what is refused without the link. Rejects when the shopper would rather not prove that an account is his. */
  async link() {
    const { CustomerLink } = await loadLinks();
    await this.services.get(CustomerLink).link();
  }

  /** Rejects when the window is dismissed. */
  async openModal(options?: LinkOptions) {
    const { CustomerLink } = await loadLinks();
    await this.services.get(CustomerLink).openModal(options);
  }
}

/** Shoppers are asked about their accounts after a sign-in, and where an order can't do without them. */
export function startAccountLinks(services: Services) {
  const { tlImportAccount, trellisco } = services.configConstants;
  if (tlImportAccount || trellisco.enableAccountLinking)
    loadLinks().then(
      ({ handleAccountLinks }) => handleAccountLinks(services),
      () => {},
    );
}
