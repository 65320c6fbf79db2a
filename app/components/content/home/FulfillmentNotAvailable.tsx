import { FulfillmentNotAvailableModal } from '../../context/prompts/FulfillmentNotAvailableModal';

interface FulfillmentNotAvailableProps {
  continue: () => void;
  close: () => void;
}

/** Content of the dialog for a store that doesn't support the current shopping mode. */
export function FulfillmentNotAvailable({ continue: onContinue, close }: FulfillmentNotAvailableProps) {
  return <FulfillmentNotAvailableModal onContinue={onContinue} onClose={close} />;
}
