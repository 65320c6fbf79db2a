import { type ReactNode, useId, useRef, useState } from 'react';
import { lazyComponent } from '../../shell/lazyLoading';
import type { Placement } from './Popover';
import { VisuallyHidden } from './VisuallyHidden';

const TooltipLayer = lazyComponent(
  () => import('./TooltipLayer').then((code) => code.TooltipLayer),
  ({ id, children }) => <VisuallyHidden id={id}>{children}</VisuallyHidden>,
);

interface TooltipProps {
  /** A text, or markup with `Markup`. Nothing in it can be pressed: what can belongs in a Popover. */
  content: ReactNode;
  heading?: ReactNode;
  placement?: Placement;
  /** Nothing shows, as on phones. */
  disabled?: boolean;
  /** The one control that it explains. */
  children: ReactNode;
}

/** Only one shows on the whole page. */
let hideLast = () => {};

/** Explains a control while the pointer is over it or it has the focus. It costs a long list nothing until then. */
export function Tooltip({ content, heading, placement = 'top', disabled, children }: TooltipProps) {
  const id = useId();
  const holder = useRef<HTMLSpanElement>(null);
  const [anchor, setAnchor] = useState<Element | null>(null);
  const isTouched = useRef(false);

  function show() {
    const control = holder.current?.firstElementChild;
    if (disabled || !content || !control || anchor) return;
    hideLast();
    hideLast = hide;
    control.setAttribute('aria-describedby', id);
    setAnchor(control);
  }

  function hide() {
    holder.current?.firstElementChild?.removeAttribute('aria-describedby');
    setAnchor(null);
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only watches the control inside
    <span
      ref={holder}
      style={{ display: 'contents' }}
      onPointerEnter={({ pointerType }) => {
        isTouched.current = pointerType === 'touch';
      }}
      onMouseEnter={show}
      // After a touch browsers tell so as soon as anything moves. Then the next touch hides it.
      onMouseLeave={() => isTouched.current || hide()}
      onFocus={show}
      onBlur={hide}
    >
      {children}
      {anchor && !disabled && (
        <TooltipLayer {...{ id, anchor, heading, placement }} onClose={hide}>
          {content}
        </TooltipLayer>
      )}
    </span>
  );
}
