import { type ReactNode, useState } from 'react';
import { Disclosure } from './Disclosure';

interface AccordionProps {
  sections: readonly { key: string; title: ReactNode; content: ReactNode }[];
  /** Keys of the sections that are open at first. */
  defaultOpen?: readonly string[];
  /** Opening a section closes the others. */
  single?: boolean;
  headingLevel?: 2 | 3 | 4;
}

/** Sections of a page that open and close. */
export function Accordion({ sections, defaultOpen = [], single, headingLevel = 3 }: AccordionProps) {
  const [open, setOpen] = useState(defaultOpen);
  return (
    <div className="kit-accordion">
      {sections.map(({ key, title, content }) => (
        <Disclosure
          key={key}
          label={title}
          headingLevel={headingLevel}
          open={open.includes(key)}
          onOpenChange={(opens) =>
            setOpen([...(single ? [] : open.filter((other) => other !== key)), ...(opens ? [key] : [])])
          }
        >
          {content}
        </Disclosure>
      ))}
    </div>
  );
}
