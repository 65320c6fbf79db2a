import type { LoadFailureProps } from '../../shell/lazyLoading';
import { useServices } from '../../shell/services';
import { useRunOnce } from '../hooks/effects';

interface LayerFailureProps extends LoadFailureProps {
  anchor: HTMLElement;
  onClose: () => void;
}

/** Replaces a popover or menu whose chunk can't be loaded: closes it and shows an error message. "Retry" reopens it. */
export function LayerFailure({ anchor, onClose, onRetry }: LayerFailureProps) {
  const { errorInspector } = useServices();
  useRunOnce(() => {
    onClose();
    void errorInspector.showConnectionError(() => onRetry().then(() => anchor.click()));
  });
  return null;
}
