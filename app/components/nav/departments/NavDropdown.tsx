/*
 * Renders a toggle button and the panel that it controls. One boolean state drives the ARIA
 * attributes, the icon and the panel, and the closing hooks reset it. The children are mounted
 * only while the panel is open, so they lose their state on closing.
 */
import { type ReactNode, useCallback, useId, useRef, useState } from 'react';
import {
  useCloseOnBack,
  useCloseOnEscape,
  useCloseOnFocusLeave,
  useCloseOnInnerClick,
  useCloseOnOutsideClick,
} from '../../../shared/hooks/closing';
import { FontIcon } from '../../../shared/kit/Icon';

interface NavDropdownProps {
  triggerLinkText: string;
  id?: string;
  children: ReactNode;
}

/** A dropdown menu in the departments bar. */
export function NavDropdown({ triggerLinkText, id, children }: NavDropdownProps) {
  const panelId = useId();
  const dropdown = useRef<HTMLDivElement>(null);
  const toggle = useRef<HTMLButtonElement>(null);
  const [isOpen, setOpen] = useState(false);
  // Closing unmounts the children, which may contain the focus, so the toggle takes it back.
  // `useCallback` keeps the function the same across renders for the hooks below.
  const closeAndRefocus = useCallback(() => {
    setOpen(false);
    toggle.current?.focus();
  }, []);
  useCloseOnEscape(isOpen, closeAndRefocus);
  useCloseOnBack(isOpen, closeAndRefocus);
  // These three leave the focus alone, because the shopper has already clicked or moved elsewhere.
  useCloseOnOutsideClick(isOpen, setOpen, dropdown);
  useCloseOnInnerClick(isOpen, setOpen, dropdown, 'a');
  useCloseOnFocusLeave(isOpen, setOpen, dropdown);

  return (
    <div ref={dropdown} className="nav-dropdown">
      <button
        ref={toggle}
        type="button"
        id={id}
        className="nav-department"
        aria-expanded={isOpen}
        aria-controls={panelId}
        onClick={() => setOpen(!isOpen)}
      >
        {triggerLinkText}
        <FontIcon className={isOpen ? 'icon-chevron-up' : 'icon-chevron-down'} />
      </button>
      <div id={panelId} className="nav-dropdown-panel" hidden={!isOpen}>
        {isOpen && children}
      </div>
    </div>
  );
}
