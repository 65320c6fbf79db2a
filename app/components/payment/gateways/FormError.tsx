import { useRef } from 'react';
import { useScrollIntoView } from './useScrollIntoView';

/** Error of a gateway form. Scrolls into view. */
export function FormError({ children }: { children: string }) {
  const line = useRef<HTMLParagraphElement>(null);
  useScrollIntoView(line, Boolean(children));
  return (
    <p ref={line} className="gateway-error" role="alert">
      {children}
    </p>
  );
}
