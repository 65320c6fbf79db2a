import { FulfillmentNotAvailableModal } from '../../context/prompts/FulfillmentNotAvailableModal';

interface FulfillmentNotAvailableProps {
  continue: () => void;
  close: () => void;
}

/** Content of the window that opens when a store doesn't serve the shopper's way of shopping. */
export function FulfillmentNotAvailable({ continue: onContinue, close }: FulfillmentNotAvailableProps) {
  return <FulfillmentNotAvailableModal onContinue={onContinue} onClose={close} />;
}
