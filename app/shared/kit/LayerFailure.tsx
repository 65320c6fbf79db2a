import { useServices } from '../../shell/services';
import { useRunOnce } from '../hooks/effects';

interface LayerFailureProps {
  anchor: HTMLElement;
  onClose: () => void;
}

/** Replaces a popover or menu whose chunk can't be loaded: closes it and shows an error message. "Retry" reopens it. */
export function LayerFailure({ anchor, onClose }: LayerFailureProps) {
  const { errorInspector } = useServices();
  useRunOnce(() => {
    onClose();
    void errorInspector.showConnectionError(async () => anchor.click());
  });
  return null;
}
