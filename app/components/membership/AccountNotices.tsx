/** On the profile: the shopper's account at the maker's own shop is linked with this one. */
export function AccountLinkedNotice() {
  return null;
}

/** On the profile: offers to bring that account along. */
export function AccountImportNotice(_: { onImportClick: () => void }) {
  return null;
}
