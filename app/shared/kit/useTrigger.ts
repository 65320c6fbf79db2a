import { type ComponentProps, useId, useState } from 'react';
import { useCloseOnBack } from '../hooks/closing';

/** What the control that opens a popover or a menu takes. */
export type TriggerProps = Pick<
  ComponentProps<'button'>,
  'onClick' | 'aria-expanded' | 'aria-haspopup' | 'aria-controls'
> & { ref: (element: HTMLElement | null) => void };

/** Opens and closes a layer beside its control. An owner that does so itself gives `open`. */
export function useTrigger(
  kind: 'dialog' | 'menu',
  open: boolean | undefined,
  onOpenChange: ((open: boolean) => void) | undefined,
) {
  const id = useId();
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const [isOpenHere, setOpenHere] = useState(false);
  const isOpen = open ?? isOpenHere;

  function change(next: boolean) {
    setOpenHere(next);
    onOpenChange?.(next);
  }

  useCloseOnBack(isOpen, change);

  const control: TriggerProps = {
    ref: setAnchor,
    onClick: () => change(!isOpen),
    'aria-expanded': isOpen,
    'aria-haspopup': kind,
    'aria-controls': isOpen ? id : undefined,
  };
  return { control, layer: isOpen && anchor ? { id, anchor, onClose: () => change(false) } : null };
}
