import { lazy, type ReactNode, Suspense, useId, useState } from 'react';
import type { IconClass } from './Icon';
import type { TriggerProps } from './Popover';

const MenuLayer = lazy(() => import('./MenuLayer'));

export interface MenuItem {
  /** Needed where two labels are the same or a label isn't a text. */
  key?: string;
  label: ReactNode;
  icon?: IconClass;
  disabled?: boolean;
  /** Makes it a link. */
  href?: string;
  onSelect?: () => void;
}

export interface DropdownMenuProps {
  /** Draws the control that opens it, with the given props. */
  trigger: (props: TriggerProps) => ReactNode;
  items: readonly MenuItem[];
  align?: 'start' | 'center' | 'end';
  onOpenChange?: (open: boolean) => void;
  className?: string;
}

/** A list of things to do, moved through with the arrow keys. Lists of links to pages are better in a Popover. */
export function DropdownMenu({ trigger, items, align = 'start', onOpenChange, className }: DropdownMenuProps) {
  const id = useId();
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const [isOpen, setOpen] = useState(false);

  function change(next: boolean) {
    setOpen(next);
    onOpenChange?.(next);
  }

  return (
    <>
      {trigger({
        ref: setAnchor,
        onClick: () => change(!isOpen),
        'aria-expanded': isOpen,
        'aria-haspopup': 'menu',
        'aria-controls': isOpen ? id : undefined,
      })}
      {isOpen && anchor && (
        <Suspense>
          <MenuLayer {...{ id, anchor, items, align, className }} onClose={() => change(false)} />
        </Suspense>
      )}
    </>
  );
}
