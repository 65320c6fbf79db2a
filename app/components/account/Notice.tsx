import { type ReactNode, useEffect, useRef } from 'react';
import { Alert } from '../../shared/kit/Alert';
import './Notice.css';

/** Tells the shopper what has become of his last step, wherever he has scrolled to. */
export function Notice({ type, children }: { type: 'success' | 'error'; children: ReactNode }) {
  const box = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (children) box.current?.scrollIntoView?.({ block: 'nearest' });
  }, [children]);
  return (
    <div ref={box} className="account-notice">
      {children && (
        <Alert type={type} live>
          {children}
        </Alert>
      )}
    </div>
  );
}
