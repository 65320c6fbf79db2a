import { useServices } from '../../shell/services';
import { FontIcon } from './Icon';
import './Pager.css';

export interface PagerProps {
  /** Counted from 1. */
  page: number;
  totalPages: number;
  onChange: (page: number) => void;
  /** Most page numbers in a row on a desktop; the configuration says how many. */
  maxLinks?: number;
  disabled?: boolean;
}

/** Page numbers on a desktop, "Page 3 / 12" on a phone. A single page needs none. */
export function Pager({ page, totalPages, onChange, maxLinks = 5, disabled }: PagerProps) {
  const { lang } = useServices();
  if (totalPages <= 1) return null;
  const entry = (number: number) => (
    <li key={number} className={number === page ? 'active' : undefined}>
      <button
        type="button"
        aria-current={number === page ? 'page' : undefined}
        disabled={disabled && number !== page}
        onClick={() => number !== page && onChange(number)}
      >
        {number}
      </button>
    </li>
  );
  const step = (target: number, icon: string, label: string) => (
    <li>
      <button
        type="button"
        aria-label={label}
        disabled={disabled || target < 1 || target > totalPages}
        onClick={() => onChange(target)}
      >
        <FontIcon className={icon} />
      </button>
    </li>
  );
  return (
    <nav aria-label={lang.values.page}>
      <ul className="pagination">
        {step(page - 1, 'icon-chevron-left', lang.values.previousPage)}
        {pageEntries(page, totalPages, maxLinks).map((number, index) =>
          number === 'gap' ? <li key={`gap${index}`}>…</li> : entry(number),
        )}
        {step(page + 1, 'icon-chevron-right', lang.values.nextPage)}
      </ul>
    </nav>
  );
}

/** The window of pages around the current one, with the first and the last page where they lie outside. */
export function pageEntries(page: number, totalPages: number, maxLinks: number): (number | 'gap')[] {
  const middle = maxLinks % 2 ? (maxLinks + 1) / 2 : maxLinks;
  const end = Math.min(totalPages, Math.max(1, page - Math.floor(maxLinks / 2)) + maxLinks - 1);
  const start = Math.max(1, end - maxLinks + 1);
  const window = Array.from({ length: end - start + 1 }, (_, index) => start + index);
  if (totalPages <= maxLinks) return window;
  return [
    ...(page > middle ? [1] : []),
    ...(page > middle + 1 ? (['gap'] as const) : []),
    ...window,
    ...(page < totalPages - middle ? (['gap'] as const) : []),
    ...(page < totalPages + 1 - middle ? [totalPages] : []),
  ];
}
