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

/** In milliseconds: how long the mouse has to rest. On its way to another control, a tooltip would take the click. */
const HOVER_DELAY = 300;

/** Hides the visible tooltip: only one is shown at a time. */
let hideCurrent = () => {};

/**
 * Shows a tooltip on focus and touch, and when the mouse rests on the control. The layer is only created when needed,
 * because long lists have many tooltips.
 */
export function Tooltip({ content, heading, placement = 'top', repeatsName, disabled, children }: TooltipProps) {
  const id = useId();
  const wrapper = useRef<HTMLSpanElement>(null);
  const [anchor, setAnchor] = useState<Element | null>(null);
  const isTouched = useRef(false);
  /** True if the mouse has entered the control and the tooltip has not been shown since. */
  const isHoverPending = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  function cancelHover() {
    isHoverPending.current = false;
    clearTimeout(timer.current);
  }

  function show() {
    cancelHover();
    const control = wrapper.current?.firstElementChild;
    if (disabled || !content || !control || anchor) return;
    hideCurrent();
    hideCurrent = hide;
    if (!repeatsName) control.setAttribute('aria-describedby', id);
    setAnchor(control);
  }

  function hide() {
    cancelHover();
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
      onMouseEnter={() => {
        if (isTouched.current) show();
        else isHoverPending.current = true;
      }}
      // Browsers don't send `mousemove` if scrolling has moved the control below the mouse.
      onMouseMove={() => {
        clearTimeout(timer.current);
        if (isHoverPending.current) timer.current = setTimeout(show, HOVER_DELAY);
      }}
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
