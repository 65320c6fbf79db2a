/*
 * Shows an open tooltip next to `anchor`, in a portal inside the container that
 * `getLayerContainer` picks. It keeps no state: `open` is fixed, so a request to close only
 * reaches the parent through `onClose`, and the parent has to stop rendering the layer.
 */
import { Tooltip } from '@base-ui/react/tooltip';
import type { ReactNode } from 'react';
import { getLayerContainer, LAYER_POSITION } from './layerPosition';
import type { Placement } from './Popover';

interface TooltipLayerProps {
  id: string;
  anchor: Element;
  heading?: ReactNode;
  placement: Placement;
  children: ReactNode;
  onClose: () => void;
}

/** Visible tooltip. `Tooltip` hides it, except on Escape and clicks outside. */
export function TooltipLayer({ id, anchor, heading, placement, children, onClose }: TooltipLayerProps) {
  function close(_: boolean, { reason, event }: Tooltip.Root.ChangeEventDetails) {
    // A press on the anchor or on an element in it does not count as outside. Reasons other than
    // Escape and outside presses are ignored.
    const isOutside = reason === 'outside-press' && !anchor.contains(event.target as Node);
    if (reason === 'escape-key' || isOutside) onClose();
  }

  return (
    <Tooltip.Root open onOpenChange={close}>
      <Tooltip.Portal container={getLayerContainer(anchor)}>
        <Tooltip.Positioner {...LAYER_POSITION} anchor={anchor} side={placement}>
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
