import { useEffect, useEffectEvent } from 'react';
import type { LoadFailureProps } from '../../shell/lazyLoading';
import { useServices } from '../../shell/services';

interface PanelFailureProps extends LoadFailureProps {
  isOpen: boolean;
  onOpen: () => void;
  onClose: () => void;
}

/** Replaces a panel whose chunk can't be loaded: closes it and shows an error message. "Retry" reopens it. */
export function PanelFailure({ isOpen, onOpen, onClose, onRetry }: PanelFailureProps) {
  const { errorInspector } = useServices();
  const reportFailure = useEffectEvent(() => {
    onClose();
    void errorInspector.showConnectionError(() => onRetry().then(onOpen));
  });
  useEffect(() => {
    if (isOpen) reportFailure();
  }, [isOpen]);
  return null;
}

interface LayerFailureProps extends LoadFailureProps {
  anchor: HTMLElement;
  onClose: () => void;
}

/** The same for a popover or menu, which is only mounted while it is open. */
export const LayerFailure = ({ anchor, onClose, onRetry }: LayerFailureProps) => (
  <PanelFailure isOpen onOpen={() => anchor.click()} onClose={onClose} onRetry={onRetry} />
);
