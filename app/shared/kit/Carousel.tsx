/*
 * Shows cells in a natively scrolled row whose buttons jump to the next cut-off cell. On desktops,
 * observers pass visibility changes to `setReachable`, which adjusts keyboard and screen reader
 * access, and refresh `ends`, which shows or hides the buttons and the overlay. A click measures
 * the cells afresh and only scrolls; `ends` then follows from the scroll events.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { useServices } from '../../shell/services';
import { getFocusableElements } from '../util/focusTrap';
import { FontIcon } from './Icon';
import './Carousel.css';
import { texts } from './texts';

interface CarouselProps {
  /** Accessible name. */
  name: string;
  /** `CarouselCell` elements. */
  children: ReactNode;
  className?: string;
}

/** Scrollable row of cells with buttons; swipeable on phones. */
export const Carousel = observer(function Carousel({ name, children, className = '' }: CarouselProps) {
  const { mobileService } = useServices();
  const track = useRef<HTMLUListElement>(null);
  const [ends, setEnds] = useState({ previous: false, next: false });
  const { isMobile } = mobileService;

  useEffect(() => {
    const row = track.current;
    // Nothing updates `ends` on phones, so from its initial false values both buttons keep the
    // hidden class.
    if (isMobile || !row || !('IntersectionObserver' in window)) return;
    const updateEnds = () => {
      const previous = row.scrollLeft > 1;
      const next = row.scrollLeft < row.scrollWidth - row.clientWidth - 1;
      // Returning the same object lets React skip the render, as this runs on each scroll event.
      setEnds((ends) => (ends.previous === previous && ends.next === next ? ends : { previous, next }));
    };
    const visibility = new IntersectionObserver(
      (cells) => {
        for (const { target, intersectionRatio } of cells) setReachable(target, intersectionRatio);
        updateEnds();
      },
      { root: row, threshold: [0, FULLY_VISIBLE] },
    );
    // Cells count as visible slightly before the row reaches its end.
    row.addEventListener('scroll', updateEnds, { passive: true });
    // Observing a cell again has no effect, so the whole row can be passed after each change. A
    // new cell gets a first callback.
    const observeCells = () => {
      for (const cell of row.children) visibility.observe(cell);
    };
    const addedCells = new MutationObserver(observeCells);
    addedCells.observe(row, { childList: true });
    observeCells();
    return () => {
      visibility.disconnect();
      addedCells.disconnect();
      row.removeEventListener('scroll', updateEnds);
    };
  }, [isMobile]);

  function slide(direction: 1 | -1) {
    const row = track.current;
    if (!row) return;
    const left = nextOffset(row, direction);
    row.scrollTo({ left });
    // Only moving forward shifts the focus. `focus` also works at tab index -1, so it needn't wait
    // for the observer; `preventScroll` keeps it from disturbing the scroll.
    if (direction === 1)
      cellsOf(row)
        .find((cell) => cell.left >= left - 1)
        ?.firstControl?.focus({ preventScroll: true });
  }

  const button = (side: 'previous' | 'next', label: string) => (
    <button
      type="button"
      className={`carousel-button carousel-button-${side} ${ends[side] ? '' : 'carousel-hidden'}`}
      aria-label={label}
      title={label}
      onClick={() => slide(side === 'next' ? 1 : -1)}
    >
      <FontIcon className={side === 'next' ? 'icon-chevron-right' : 'icon-chevron-left'} />
    </button>
  );

  return (
    <section className={`kit-carousel ${className}`} aria-label={`${name} ${texts.aria.carousel}`}>
      <p className="visually-hidden">{texts.aria.carouselInstructions}</p>
      {button('previous', texts.aria.previous)}
      <ul ref={track}>{children}</ul>
      <div className={`carousel-overlay ${ends.next ? '' : 'carousel-hidden'}`} />
      {button('next', texts.next)}
    </section>
  );
});

export function CarouselCell({ children }: { children: ReactNode }) {
  return <li className="cell-wrapper">{children}</li>;
}

/** Visible fraction from which a cell counts as fully visible. */
const FULLY_VISIBLE = 0.98;

const cellsOf = (row: HTMLElement) =>
  [...row.querySelectorAll<HTMLElement>(':scope > .cell-wrapper')].map((cell) => ({
    left: cell.offsetLeft - row.offsetLeft,
    width: cell.offsetWidth,
    get firstControl() {
      return cell.querySelector<HTMLElement>(':is(a, button, input, select):not([aria-hidden="true"])');
    },
  }));

/** Scroll position at which the first partly hidden cell is at the left edge. */
function nextOffset(row: HTMLElement, direction: 1 | -1) {
  const cells = direction === 1 ? cellsOf(row) : cellsOf(row).reverse();
  // In a row 300 wide with cells 100 wide at 0, 120 and 240, forward from 0 picks 240, as 240 +
  // 100 > 300. Back from 240, the reversed search skips 120 (120 + 100 < 300) and picks 0.
  // `distance > 1` passes over the cell already at the edge.
  const target = cells.find(({ left, width }) => {
    const distance = (left - row.scrollLeft) * direction;
    return distance > 1 && distance + width > row.clientWidth;
  });
  // Without a match, this is the last cell going forward and, as the list is reversed, the first
  // going back.
  const left = target?.left ?? cells.at(-1)?.left ?? row.scrollLeft + row.clientWidth * direction;
  return Math.min(Math.max(0, left), row.scrollWidth - row.clientWidth);
}

/** Removes the controls of partly hidden cells from the tab order. */
function setReachable(cell: Element, visibleFraction: number) {
  // Only a cell entirely out of view is hidden from screen readers; a partly visible one just
  // loses its tab stops.
  cell.ariaHidden = visibleFraction ? null : 'true';
  if (visibleFraction >= FULLY_VISIBLE) {
    for (const control of cell.querySelectorAll<HTMLElement>('[data-tab-index]')) {
      control.tabIndex = Number(control.dataset.tabIndex);
      delete control.dataset.tabIndex;
    }
    return;
  }
  for (const control of getFocusableElements(cell)) {
    control.dataset.tabIndex = String(control.tabIndex);
    control.tabIndex = -1;
  }
}
