/** Offers to bring along the shopper's account at the maker's own shop. */
export class ImportTlAccountService {
  async openModal(_loginContext?: string | null) {}
  /** Back from the maker's sign-in page with a code that links the two accounts. */
  async handleSocialSignOnSuccess(_code: string, _redirectResponse: string) {}
}

/** Links the shopper's account with one at the maker's own shop. */
export class TrelliscoCustomerLinkModalService {
  /** Rejects when the shopper has no account there. */
  async hasAccountBeenCreated() {}
  async openModal(_options?: { startStage?: string; linkLater?: boolean; forceSkippableState?: boolean }) {}
}
