/*
 * Shows or hides content below a toggle button, with its own state or the caller's `open`. A click
 * updates the own state and then notifies the caller. Closed content is unmounted and loses its
 * state, while its wrapper stays so that `aria-controls` has a target.
 */
import { type ReactNode, useId, useState } from 'react';
import { FontIcon } from './Icon';
import './Disclosure.css';

interface DisclosureProps {
  /** Content of the toggle button. */
  label: ReactNode;
  children: ReactNode;
  defaultOpen?: boolean;
  /** Makes the component controlled. */
  open?: boolean;
  onOpenChange?: (open: boolean) => void;
  /** Wraps the toggle button in a heading. */
  headingLevel?: 2 | 3 | 4;
  className?: string;
}

/** Collapsible section. */
export function Disclosure(props: DisclosureProps) {
  const { label, children, defaultOpen = false, open, onOpenChange, headingLevel, className = '' } = props;
  const id = useId();
  const [ownIsOpen, setOwnIsOpen] = useState(defaultOpen);
  const isOpen = open ?? ownIsOpen;
  const Heading = headingLevel ? (`h${headingLevel}` as const) : 'div';
  return (
    <div className={`kit-disclosure ${className}`}>
      <Heading className="kit-disclosure-heading">
        <button
          type="button"
          aria-expanded={isOpen}
          aria-controls={id}
          onClick={() => {
            // Also runs when controlled, where `open` hides the effect: without a new `open` from
            // the caller, the section stays as it is.
            setOwnIsOpen(!isOpen);
            onOpenChange?.(!isOpen);
          }}
        >
          {label}
          <FontIcon className="icon-chevron-down" />
        </button>
      </Heading>
      <div id={id} hidden={!isOpen}>
        {isOpen && children}
      </div>
    </div>
  );
}
