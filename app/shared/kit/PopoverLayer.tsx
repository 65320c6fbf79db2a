import { Popover } from '@base-ui/react/popover';
import type { ReactNode } from 'react';
import { getLayerContainer, LAYER_POSITION } from './layerPosition';
import type { Placement } from './Popover';

/** Marks what stands before and behind the popover's own controls. */
const EDGE = 'data-base-ui-focus-guard';

interface PopoverLayerProps {
  id: string;
  anchor: HTMLElement;
  label: string;
  children: ReactNode;
  placement?: Placement;
  align?: 'start' | 'center' | 'end';
  arrow?: boolean;
  className?: string;
  onClose: () => void;
}

/** An open popover. Who leaves it with the Tab key is back at its control, wherever in the page the layer stands. */
export function PopoverLayer(props: PopoverLayerProps) {
  const { id, anchor, label, children, placement = 'bottom', align = 'center', arrow, className = '', onClose } = props;
  return (
    <Popover.Root
      open
      onOpenChange={(_, change) => {
        // Under a window nothing can be reached: the key is for the window.
        if (anchor.closest('[inert]')) change.cancel();
        // A press on the control that opened it is that control's own business.
        else if (!anchor.contains(change.event.target as Node)) onClose();
      }}
    >
      <Popover.Portal container={getLayerContainer(anchor)}>
        <Popover.Positioner {...LAYER_POSITION} anchor={anchor} side={placement} align={align}>
          <Popover.Popup
            id={id}
            className={`kit-popover ${className}`}
            aria-label={label}
            finalFocus={() => anchor}
            onBlur={({ relatedTarget }) => {
              if (!relatedTarget?.hasAttribute(EDGE)) return;
              onClose();
              setTimeout(() => anchor.focus());
            }}
          >
            {arrow && <Popover.Arrow className="kit-layer-arrow" />}
            {children}
          </Popover.Popup>
        </Popover.Positioner>
      </Popover.Portal>
    </Popover.Root>
  );
}
