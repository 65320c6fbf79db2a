import { useRef } from 'react';
import { useIntoView } from './useIntoView';

/** Why a card wasn't taken. It stands with the form and comes into sight. */
export function FormError({ children }: { children: string }) {
  const line = useRef<HTMLParagraphElement>(null);
  useIntoView(line, Boolean(children));
  return (
    <p ref={line} className="gateway-error" role="alert">
      {children}
    </p>
  );
}
