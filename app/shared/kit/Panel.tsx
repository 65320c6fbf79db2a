/*
 * Renders a modal dialog and an overlay behind it while `open` is true, and nothing otherwise. The
 * parent owns the open state: a click on the overlay and the Escape key only call `onClose`, and
 * the panel disappears once the parent passes `open` as false.
 */
import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import { useCloseOnBack } from '../hooks/closing';
import { useTrapFocus } from '../hooks/focus';
import './Panel.css';

interface PanelProps {
  open: boolean;
  onClose: () => void;
  /** Accessible name. */
  label: string;
  children: ReactNode;
  /** Edge of the window; "bottom": a sheet for phones. */
  side?: 'right' | 'left' | 'bottom';
  id?: string;
  className?: string;
}

/** Modal panel at an edge of the window. A click outside, Escape and Back close it. */
export function Panel({ open, onClose, label, children, side = 'right', id, className = '' }: PanelProps) {
  const panel = useRef<HTMLDivElement>(null);
  // Lets the key listener call the latest `onClose` without depending on it, so a new inline
  // callback doesn't register the listener again.
  const close = useEffectEvent(onClose);

  useTrapFocus(panel, open);
  useCloseOnBack(open, onClose);

  useEffect(() => {
    if (!open) return;
    function closeOnEscape(event: KeyboardEvent) {
      // Skips an Escape that another handler has already used, or that is pressed while focus is
      // outside of the panel.
      if (event.key !== 'Escape' || event.defaultPrevented || !panel.current?.contains(document.activeElement)) return;
      event.preventDefault();
      close();
    }
    document.addEventListener('keydown', closeOnEscape);
    return () => document.removeEventListener('keydown', closeOnEscape);
  }, [open]);

  // Has to stay below the hooks: React needs them to run in every render.
  if (!open) return null;
  return (
    <>
      <div className="kit-panel-overlay" onClick={onClose} aria-hidden="true" />
      <div
        ref={panel}
        id={id}
        role="dialog"
        aria-modal="true"
        aria-label={label}
        tabIndex={-1}
        className={`kit-panel ${className}`}
        data-side={side}
      >
        {children}
      </div>
    </>
  );
}
