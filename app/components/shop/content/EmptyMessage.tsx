import type { ReactNode } from 'react';
import { FontIcon } from '../../../shared/kit/Icon';
import './EmptyMessage.css';

/** In place of a list that holds nothing: why, and where to go from here. */
export function EmptyMessage({ children }: { children: ReactNode }) {
  return (
    <div className="empty-message">
      <FontIcon className="icon-search" size="large" />
      {children}
    </div>
  );
}
