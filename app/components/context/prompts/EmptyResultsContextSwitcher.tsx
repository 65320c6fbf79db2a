export interface EmptyResultsContextSwitcherProps {
  /** What nothing was found for: a search term, or the name of a department. */
  searchTerm: string;
  showPickupContextSwitch: boolean;
  showDeliveryContextSwitch: boolean;
  showCateringContextSwitch: boolean;
}

/** Offers the ways of shopping that would find something. */
export function EmptyResultsContextSwitcher(_props: EmptyResultsContextSwitcherProps) {
  return null;
}
