import { type ReactNode, useId, useRef, useState } from 'react';
import { lazyComponent } from '../../shell/lazyLoading';
import type { Placement } from './Popover';
import { VisuallyHidden } from './VisuallyHidden';

const TooltipLayer = lazyComponent(
  () => import('./TooltipLayer').then((code) => code.TooltipLayer),
  ({ id, children }) => <VisuallyHidden id={id}>{children}</VisuallyHidden>,
);

interface TooltipProps {
  /** Text or `Markup`. For interactive content use `Popover`. */
  content: ReactNode;
  heading?: ReactNode;
  placement?: Placement;
  /** True if the accessible name of the control includes the content: screen readers would read it twice. */
  repeatsName?: boolean;
  /** Never shows the tooltip. */
  disabled?: boolean;
  /** A single control. */
  children: ReactNode;
}

/** Hides the visible tooltip: only one is shown at a time. */
let hideCurrent = () => {};

/**
 * Shows a tooltip on hover, focus and touch. The layer is only created when needed, because long lists have many
 * tooltips.
 */
export function Tooltip({ content, heading, placement = 'top', repeatsName, disabled, children }: TooltipProps) {
  const id = useId();
  const wrapper = useRef<HTMLSpanElement>(null);
  const [anchor, setAnchor] = useState<Element | null>(null);
  const isTouched = useRef(false);

  function show() {
    const control = wrapper.current?.firstElementChild;
    if (disabled || !content || !control || anchor) return;
    hideCurrent();
    hideCurrent = hide;
    if (!repeatsName) control.setAttribute('aria-describedby', id);
    setAnchor(control);
  }

  function hide() {
    wrapper.current?.firstElementChild?.removeAttribute('aria-describedby');
    setAnchor(null);
  }

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: only observes events of its child
    <span
      ref={wrapper}
      style={{ display: 'contents' }}
      onPointerEnter={({ pointerType }) => {
        isTouched.current = pointerType === 'touch';
      }}
      onMouseEnter={show}
      // After a touch, browsers send `mouseleave` on any layout change. The next touch hides the tooltip.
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
