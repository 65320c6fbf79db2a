import { type ReactNode, useEffect, useRef } from 'react';
import { Alert } from '../../../../shared/kit/Alert';

/** What has come of the shopper's last step. It comes into sight. */
export function Notice({ type, children }: { type: 'success' | 'error'; children: ReactNode }) {
  const box = useRef<HTMLDivElement>(null);
  useEffect(() => box.current?.scrollIntoView({ block: 'center' }), []);
  return (
    <div ref={box}>
      <Alert type={type} live>
        {children}
      </Alert>
    </div>
  );
}
