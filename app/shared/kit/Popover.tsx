import { type ComponentProps, lazy, type ReactNode, Suspense, useId, useState } from 'react';

const PopoverLayer = lazy(() => import('./PopoverLayer'));

export type Placement = 'top' | 'bottom' | 'left' | 'right';

/** What the control that opens a popover or a menu takes. */
export type TriggerProps = Pick<
  ComponentProps<'button'>,
  'onClick' | 'aria-expanded' | 'aria-haspopup' | 'aria-controls'
> & { ref: (element: HTMLElement | null) => void };

export interface PopoverProps {
  /** Draws the control that opens it, with the given props. */
  trigger: (props: TriggerProps) => ReactNode;
  /** Its name for assistive technology. */
  label: string;
  /** The content; a function is given what closes the popover. */
  children: ReactNode | ((close: () => void) => ReactNode);
  placement?: Placement;
  align?: 'start' | 'center' | 'end';
  arrow?: boolean;
  /** Given by an owner that opens and closes it itself. */
  open?: boolean;
  onOpenChange?: (open: boolean) => void;
  className?: string;
}

/** A small window beside the control that opens it. Escape, a press outside and leaving it close it. */
export function Popover({ trigger, children, open, onOpenChange, ...layer }: PopoverProps) {
  const id = useId();
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const [isOpenHere, setOpenHere] = useState(false);
  const isOpen = open ?? isOpenHere;

  function change(next: boolean) {
    setOpenHere(next);
    onOpenChange?.(next);
  }

  return (
    <>
      {trigger({
        ref: setAnchor,
        onClick: () => change(!isOpen),
        'aria-expanded': isOpen,
        'aria-haspopup': 'dialog',
        'aria-controls': isOpen ? id : undefined,
      })}
      {isOpen && anchor && (
        <Suspense>
          <PopoverLayer {...layer} id={id} anchor={anchor} onClose={() => change(false)}>
            {typeof children === 'function' ? children(() => change(false)) : children}
          </PopoverLayer>
        </Suspense>
      )}
    </>
  );
}
