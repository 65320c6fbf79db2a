/*
 * Renders page buttons around the current page, or a short form with first and last page.
 * `pageNumbers` computes the list, in which 0 stands for a gap, and `button` builds each control,
 * including the arrows. The current page belongs to the caller, who gets the wanted one through
 * `onChange`.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { useServices } from '../../shell/services';
import { ariaDisabled } from './ariaDisabled';
import { FontIcon } from './Icon';
import './Pager.css';
import { texts } from './texts';

interface PagerProps {
  /** Starts at 1. */
  page: number;
  totalPages: number;
  onChange: (page: number) => void;
  disabled?: boolean;
  /** Shows "Page 3 / 12" instead of page numbers, as always on phones. */
  compact?: boolean;
  /** Accessible names of the page numbers. */
  pageLabel?: (page: number) => string;
}

/** Pagination. Renders nothing for a single page. */
export const Pager = observer(function Pager({ page, totalPages, onChange, disabled, compact, pageLabel }: PagerProps) {
  const { config, mobileService } = useServices();
  if (totalPages <= 1) return null;

  // The arrows pass `page - 1` and `page + 1` unchecked; targets outside 1 to `totalPages` are
  // marked as disabled here. Clicking the current page does nothing.
  const button = (target: number, content: ReactNode, label?: string) => (
    <button
      type="button"
      aria-label={label}
      aria-current={target === page ? 'page' : undefined}
      onClick={() => target !== page && onChange(target)}
      {...ariaDisabled((disabled && target !== page) || target < 1 || target > totalPages)}
    >
      {content}
    </button>
  );
  const numbers = pageNumbers(page, totalPages, config.maxPaginationLinks);

  return (
    <nav aria-label={texts.page}>
      <ul className="pagination">
        <li className="prev-next">
          {button(page - 1, <FontIcon className="icon-chevron-left" />, texts.aria.previous)}
        </li>
        {compact || mobileService.isMobile ? (
          <>
            <li>{button(1, texts.firstPage, pageLabel?.(1))}</li>
            <li className="active">
              {texts.page} {page} / {totalPages}
            </li>
            <li>{button(totalPages, texts.lastPage, pageLabel?.(totalPages))}</li>
          </>
        ) : (
          numbers.map((number, index) =>
            number ? (
              <li key={number} className={number === page ? 'active' : undefined}>
                {button(number, number, pageLabel?.(number))}
              </li>
            ) : (
              <li key={`gap after ${numbers[index - 1]}`}>...</li>
            ),
          )
        )}
        <li className="prev-next">{button(page + 1, <FontIcon className="icon-chevron-right" />, texts.next)}</li>
      </ul>
    </nav>
  );
});

/** Page numbers around the current page, plus the first and last page; 0 is a gap. */
export function pageNumbers(page: number, totalPages: number, maxLinks: number): number[] {
  // For page 6 of 12 with 5 links, the window starts at 6 - 2 = 4 and ends at 8. On page 1 the
  // start is held at 1, so it ends at 5.
  const end = Math.min(totalPages, Math.max(1, page - Math.floor(maxLinks / 2)) + maxLinks - 1);
  // Counted back from the end to keep the window full: page 12 of 12 gives 8 to 12.
  const start = Math.max(1, end - maxLinks + 1);
  const around = Array.from({ length: end - start + 1 }, (_, index) => start + index);
  if (totalPages <= maxLinks) return around;
  const middle = maxLinks % 2 ? (maxLinks + 1) / 2 : maxLinks;
  // With 5 links `middle` is 3. Page 6 gets 1 and a gap before 4; page 4 gets only 1, as its
  // window starts at 2; page 3 already includes 1.
  const before = page > middle + 1 ? [1, 0] : page > middle ? [1] : [];
  // Mirrors the start: of 12 pages, page 8 gets a gap and 12, page 9 only 12, page 10 nothing.
  const after = page < totalPages - middle ? [0, totalPages] : page < totalPages + 1 - middle ? [totalPages] : [];
  return [...before, ...around, ...after];
}
