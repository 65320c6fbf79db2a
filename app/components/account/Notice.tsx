import { type ReactNode, useEffect, useRef } from 'react';
import { Alert } from '../../shared/kit/Alert';

interface NoticeProps {
  type: 'success' | 'error';
  children: ReactNode;
  /** Adds a close button. */
  onClose?: () => void;
}

/** Result of the last action. Scrolls into view below the fixed header. */
export function Notice({ type, children, onClose }: NoticeProps) {
  const box = useRef<HTMLDivElement>(null);
  useEffect(() => {
    if (children) box.current?.scrollIntoView({ block: 'nearest' });
  }, [children]);
  if (!children) return null;
  return (
    <div ref={box} style={{ scrollMargin: '10rem' }}>
      <Alert type={type} live closeable={Boolean(onClose)} onClose={onClose}>
        {children}
      </Alert>
    </div>
  );
}
