/*
 * Draws each section as a `Disclosure` and keeps the keys of the open ones in one array, so that
 * opening one section can close the others.
 */
import { type ReactNode, useState } from 'react';
import { Disclosure } from './Disclosure';

interface AccordionProps {
  sections: readonly { key: string; title: ReactNode; content: ReactNode }[];
  /** Keys of the initially open sections. */
  defaultOpen?: readonly string[];
  /** Opening a section closes the others. */
  single?: boolean;
  headingLevel?: 2 | 3 | 4;
}

export function Accordion({ sections, defaultOpen = [], single, headingLevel = 3 }: AccordionProps) {
  // `defaultOpen` counts only for the first render. With `a` open, opening `b` gives `['a', 'b']`,
  // or `['b']` if `single`.
  const [open, setOpen] = useState(defaultOpen);
  return (
    <div className="kit-accordion">
      {sections.map(({ key, title, content }) => (
        <Disclosure
          key={key}
          label={title}
          headingLevel={headingLevel}
          open={open.includes(key)}
          onOpenChange={(isOpen) =>
            setOpen([...(single ? [] : open.filter((other) => other !== key)), ...(isOpen ? [key] : [])])
          }
        >
          {content}
        </Disclosure>
      ))}
    </div>
  );
}
