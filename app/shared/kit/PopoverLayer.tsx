import { Popover } from '@base-ui/react/popover';
import type { ReactNode } from 'react';
import { getLayerContainer, LAYER_POSITION } from './layerPosition';
import type { Placement } from './Popover';

/** Attribute of the focus guards around the popover. */
const FOCUS_GUARD = 'data-base-ui-focus-guard';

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

/** Open popover. Tabbing out of it closes it and focuses its button. */
export function PopoverLayer(props: PopoverLayerProps) {
  const { id, anchor, label, children, placement = 'bottom', align = 'center', arrow, className = '', onClose } = props;
  return (
    <Popover.Root
      open
      onOpenChange={(_, change) => {
        // While a dialog covers the popover, Escape only closes the dialog.
        if (anchor.closest('[inert]')) change.cancel();
        // The button handles its own clicks.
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
              if (!relatedTarget?.hasAttribute(FOCUS_GUARD)) return;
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
