import { type ComponentProps, useId, useState } from 'react';
import { useCloseOnBack } from '../hooks/closing';

/** Props of the button that opens a popover or menu. */
export type TriggerProps = Pick<
  ComponentProps<'button'>,
  'onClick' | 'aria-expanded' | 'aria-haspopup' | 'aria-controls'
> & { ref: (element: HTMLElement | null) => void };

/** State of a layer and its button. `open` makes it controlled. */
export function useTrigger(
  kind: 'dialog' | 'menu',
  open: boolean | undefined,
  onOpenChange: ((open: boolean) => void) | undefined,
) {
  const id = useId();
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  const [ownIsOpen, setOwnIsOpen] = useState(false);
  const isOpen = open ?? ownIsOpen;

  function change(next: boolean) {
    setOwnIsOpen(next);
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
