export interface FulfillmentNotAvailableModalProps {
  /** The shopper switches to delivery. */
  onContinue: () => void;
  onClose: () => void;
}

/** Offers delivery where the shopper's store can't serve the chosen way of shopping. */
export function FulfillmentNotAvailableModal(_props: FulfillmentNotAvailableModalProps) {
  return null;
}
