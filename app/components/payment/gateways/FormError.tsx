import { useRef } from 'react';
import { useScrollIntoView } from './useScrollIntoView';

/** Why a card wasn't taken. It stands with the form and comes into sight. */
export function FormError({ children }: { children: string }) {
  const line = useRef<HTMLParagraphElement>(null);
  useScrollIntoView(line, Boolean(children));
  return (
    <p ref={line} className="gateway-error" role="alert">
      {children}
    </p>
  );
}
