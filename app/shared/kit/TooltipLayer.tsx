import { Tooltip } from '@base-ui/react/tooltip';
import type { ReactNode } from 'react';
import { layerOf, POSITION } from './layerPosition';
import type { Placement } from './Popover';

interface TooltipLayerProps {
  id: string;
  anchor: Element;
  heading?: ReactNode;
  placement: Placement;
  children: ReactNode;
  onClose: () => void;
}

/** The tooltip that shows. Its control tells when it goes, but for Escape. */
export function TooltipLayer({ id, anchor, heading, placement, children, onClose }: TooltipLayerProps) {
  return (
    <Tooltip.Root open onOpenChange={(_, { reason }) => reason === 'escape-key' && onClose()}>
      <Tooltip.Portal container={layerOf(anchor)}>
        <Tooltip.Positioner {...POSITION} anchor={anchor} side={placement}>
          <Tooltip.Popup id={id} role="tooltip" className="kit-tooltip">
            <Tooltip.Arrow className="kit-layer-arrow" />
            {heading && <strong>{heading}</strong>}
            <div>{children}</div>
          </Tooltip.Popup>
        </Tooltip.Positioner>
      </Tooltip.Portal>
    </Tooltip.Root>
  );
}
