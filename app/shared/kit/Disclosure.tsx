import { type ReactNode, useId, useState } from 'react';
import { FontIcon } from './Icon';
import './Disclosure.css';

interface DisclosureProps {
  /** What is pressed to open and close it. */
  label: ReactNode;
  children: ReactNode;
  defaultOpen?: boolean;
  /** Given by an owner that opens and closes it itself. */
  open?: boolean;
  onOpenChange?: (open: boolean) => void;
  /** Makes the label a heading of this level. */
  headingLevel?: 2 | 3 | 4;
  className?: string;
}

/** A part of a page that opens and closes under its label. */
export function Disclosure(props: DisclosureProps) {
  const { label, children, defaultOpen = false, open, onOpenChange, headingLevel, className = '' } = props;
  const id = useId();
  const [isOpenHere, setOpenHere] = useState(defaultOpen);
  const isOpen = open ?? isOpenHere;
  const Heading = headingLevel ? (`h${headingLevel}` as const) : 'div';
  return (
    <div className={`kit-disclosure ${className}`}>
      <Heading className="kit-disclosure-heading">
        <button
          type="button"
          aria-expanded={isOpen}
          aria-controls={id}
          onClick={() => {
            setOpenHere(!isOpen);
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
