import type { ComponentProps, ReactNode } from 'react';
import './Table.css';

interface TableProps extends ComponentProps<'table'> {
  caption?: ReactNode;
  /** The caption is there for assistive technology only. */
  hideCaption?: boolean;
}

/** Takes the browser's own `thead`, `tbody`, `tr`, `th` and `td`. A wide table scrolls inside its box. */
export function Table({ caption, hideCaption, className = '', children, ...table }: TableProps) {
  return (
    <div className="kit-table-box">
      <table {...table} className={`kit-table ${className}`}>
        {caption && <caption className={hideCaption ? 'visually-hidden' : undefined}>{caption}</caption>}
        {children}
      </table>
    </div>
  );
}
