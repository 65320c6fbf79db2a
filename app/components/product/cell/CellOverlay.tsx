/*
 * Renders a panel with a close button and the passed content, and marks the parent element with a
 * class while the panel is mounted.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useRef } from 'react';
import { Button } from '../../../shared/kit/Button';
import './CellOverlay.css';
import { texts } from './texts';

/** Covers the cell that contains it. */
export const CellOverlay = observer(function CellOverlay({
  onClose,
  children,
}: {
  onClose: () => void;
  children: ReactNode;
}) {
  const overlay = useRef<HTMLDivElement>(null);
  useEffect(() => {
    // The element is kept in a variable because the ref may already be null when the cleanup runs.
    const cell = overlay.current?.parentElement;
    cell?.classList.add('overlay-open');
    return () => cell?.classList.remove('overlay-open');
  }, []);
  return (
    <div ref={overlay} className="cell-overlay">
      <Button variant="plain" round size="small" iconBefore="icon-close" aria-label={texts.close} onClick={onClose} />
      {children}
    </div>
  );
});
