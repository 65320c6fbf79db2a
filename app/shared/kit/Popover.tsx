import type { ReactNode } from 'react';
import { lazyComponent } from '../../shell/lazyLoading';
import { type TriggerProps, useTrigger } from './useTrigger';

const PopoverLayer = lazyComponent(() => import('./PopoverLayer').then((code) => code.PopoverLayer));

export type Placement = 'top' | 'bottom' | 'left' | 'right';

interface PopoverProps {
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
export function Popover({ trigger, children, open, onOpenChange, ...look }: PopoverProps) {
  const { control, layer } = useTrigger('dialog', open, onOpenChange);
  return (
    <>
      {trigger(control)}
      {layer && (
        <PopoverLayer {...look} {...layer}>
          {typeof children === 'function' ? children(layer.onClose) : children}
        </PopoverLayer>
      )}
    </>
  );
}
