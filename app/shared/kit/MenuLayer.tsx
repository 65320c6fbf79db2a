/*
 * Renders the menu that `DropdownMenu` loads on demand, positioned at the element that opened it.
 * `open` is constant, so the menu disappears only when the parent reacts to `onClose` and unmounts
 * it.
 */
import { Menu } from '@base-ui/react/menu';
import type { MenuItem } from './DropdownMenu';
import { FontIcon } from './Icon';
import { getLayerContainer, LAYER_POSITION } from './layerPosition';

interface MenuLayerProps {
  id: string;
  anchor: HTMLElement;
  items: readonly MenuItem[];
  align: 'start' | 'center' | 'end';
  className?: string;
  onClose: () => void;
}

/** Open menu. A click outside only closes it and has no other effect. */
export function MenuLayer({ id, anchor, items, align, className = '', onClose }: MenuLayerProps) {
  return (
    <Menu.Root
      open
      modal={false}
      onOpenChange={(_, { event }) => {
        // Events from the anchor itself don't close the menu here; they are left to the trigger.
        if (!anchor.contains(event.target as Node)) onClose();
      }}
    >
      <Menu.Portal container={getLayerContainer(anchor)}>
        <Menu.Backdrop className="kit-layer kit-menu-backdrop" />
        <Menu.Positioner {...LAYER_POSITION} anchor={anchor} align={align}>
          <Menu.Popup
            id={id}
            className={`kit-menu ${className}`}
            aria-label={anchor.ariaLabel ?? anchor.textContent}
            finalFocus={() => anchor}
            onKeyDown={(event) => {
              // Tab closes the menu instead of moving on from it. The focus returns to the anchor
              // in a timeout, after the current event has been handled.
              if (event.key !== 'Tab') return;
              event.preventDefault();
              onClose();
              setTimeout(() => anchor.focus());
            }}
          >
            {items.map(({ key, label, icon, href, disabled, onSelect }) => {
              const content = (
                <>
                  {icon && <FontIcon className={icon} />}
                  {label}
                </>
              );
              // `disabled` has no effect on items with `href`. Labels that are elements all become
              // the same string, so they need a `key`.
              return href ? (
                <Menu.LinkItem key={key ?? String(label)} href={href} closeOnClick onClick={onSelect}>
                  {content}
                </Menu.LinkItem>
              ) : (
                <Menu.Item key={key ?? String(label)} disabled={disabled} onClick={onSelect}>
                  {content}
                </Menu.Item>
              );
            })}
          </Menu.Popup>
        </Menu.Positioner>
      </Menu.Portal>
    </Menu.Root>
  );
}
