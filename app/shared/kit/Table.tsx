/*
 * Wraps a native table and passes other props, including `className`, to the table rather than to
 * the box around it.
 */
import type { ComponentProps, ReactNode } from 'react';
import './Table.css';

interface TableProps extends ComponentProps<'table'> {
  caption?: ReactNode;
  /** Visually hides the caption. */
  hideCaption?: boolean;
}

/** Native table in a horizontally scrollable box. */
export function Table({ caption, hideCaption, className = '', children, ...table }: TableProps) {
  // The caption precedes the rows because HTML requires it to be the table's first child.
  return (
    <div className="kit-table-box">
      <table {...table} className={`kit-table ${className}`}>
        {caption && <caption className={hideCaption ? 'visually-hidden' : undefined}>{caption}</caption>}
        {children}
      </table>
    </div>
  );
}
