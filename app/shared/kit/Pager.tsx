import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { useServices } from '../../shell/services';
import { FontIcon } from './Icon';
import { ariaDisabled } from './ariaDisabled';
import './Pager.css';
import { texts } from './texts';

interface PagerProps {
  /** Counted from 1. */
  page: number;
  totalPages: number;
  onChange: (page: number) => void;
  disabled?: boolean;
  /** "Page 3 / 12" in place of the numbers, as phones have it anyway. */
  compact?: boolean;
  /** What screen readers call the numbers. */
  pageLabel?: (page: number) => string;
}

/** Leads through the pages of a list. A single page needs none. */
export const Pager = observer(function Pager({ page, totalPages, onChange, disabled, compact, pageLabel }: PagerProps) {
  const { config, mobileService } = useServices();
  if (totalPages <= 1) return null;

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

/** The pages around the current one, and the first and the last page where they lie outside; 0 stands for a gap. */
export function pageNumbers(page: number, totalPages: number, maxLinks: number): number[] {
  const end = Math.min(totalPages, Math.max(1, page - Math.floor(maxLinks / 2)) + maxLinks - 1);
  const start = Math.max(1, end - maxLinks + 1);
  const around = Array.from({ length: end - start + 1 }, (_, index) => start + index);
  if (totalPages <= maxLinks) return around;
  const middle = maxLinks % 2 ? (maxLinks + 1) / 2 : maxLinks;
  const before = page > middle + 1 ? [1, 0] : page > middle ? [1] : [];
  const after = page < totalPages - middle ? [0, totalPages] : page < totalPages + 1 - middle ? [totalPages] : [];
  return [...before, ...around, ...after];
}
