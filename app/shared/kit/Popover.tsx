import type { ReactNode } from 'react';
import { lazyComponent } from '../../shell/lazyLoading';
import { LayerFailure } from './LayerFailure';
import { type TriggerProps, useTrigger } from './useTrigger';

const PopoverLayer = lazyComponent(
  () => import('./PopoverLayer').then((code) => code.PopoverLayer),
  undefined,
  LayerFailure,
);

export type Placement = 'top' | 'bottom' | 'left' | 'right';

interface PopoverProps {
  /** Renders the button that opens the popover. */
  trigger: (props: TriggerProps) => ReactNode;
  /** Accessible name. */
  label: string;
  /** Content, or a function that gets a `close` callback. */
  children: ReactNode | ((close: () => void) => ReactNode);
  placement?: Placement;
  align?: 'start' | 'center' | 'end';
  arrow?: boolean;
  /** Makes the component controlled. */
  open?: boolean;
  onOpenChange?: (open: boolean) => void;
  className?: string;
}

/** Non-modal dialog next to its button. Escape, a click outside and focus leaving it close it. */
export function Popover({ trigger, children, open, onOpenChange, ...layerProps }: PopoverProps) {
  const { control, layer } = useTrigger('dialog', open, onOpenChange);
  return (
    <>
      {trigger(control)}
      {layer && (
        <PopoverLayer {...layerProps} {...layer}>
          {typeof children === 'function' ? children(layer.onClose) : children}
        </PopoverLayer>
      )}
    </>
  );
}
