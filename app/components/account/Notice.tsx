import { type ReactNode, useEffect, useRef } from 'react';
import { Alert } from '../../shared/kit/Alert';

interface NoticeProps {
  type: 'success' | 'error';
  children: ReactNode;
  /** Without it the notice can't be closed. */
  onClose?: () => void;
}

/** What has come of the shopper's last step. It comes into sight, clear of the bar at the top of the window. */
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
