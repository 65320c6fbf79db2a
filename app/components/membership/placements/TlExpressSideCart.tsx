interface TlExpressSideCartProps {
  title?: string;
  subtitle?: string;
  enableRetailerTheme?: boolean;
  onClicked: () => void;
  onClosed: () => void;
}

/** Offers the membership under the cart. This build has none. */
export function TlExpressSideCart(_props: TlExpressSideCartProps) {
  return null;
}
