import { Popover } from '@base-ui/react/popover';
import type { ReactNode } from 'react';
import type { Placement } from './Popover';
import { layerOf, POSITION } from './PopoverLayer';

interface TooltipLayerProps {
  id: string;
  anchor: Element;
  heading?: ReactNode;
  placement: Placement;
  children: ReactNode;
}

/** The tooltip that shows. */
export default function TooltipLayer({ id, anchor, heading, placement, children }: TooltipLayerProps) {
  return (
    <Popover.Root open>
      <Popover.Portal container={layerOf(anchor)}>
        <Popover.Positioner {...POSITION} anchor={anchor} side={placement}>
          <Popover.Popup id={id} role="tooltip" className="kit-tooltip" initialFocus={false} finalFocus={false}>
            <Popover.Arrow className="kit-layer-arrow" />
            {heading && <strong>{heading}</strong>}
            <div>{children}</div>
          </Popover.Popup>
        </Popover.Positioner>
      </Popover.Portal>
    </Popover.Root>
  );
}
