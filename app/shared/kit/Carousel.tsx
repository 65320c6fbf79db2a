import { type ReactNode, useEffect, useRef, useState } from 'react';
import { useServices } from '../../shell/services';
import { FontIcon } from './Icon';
import './Carousel.css';

export interface CarouselProps {
  /** What it shows, for assistive technology. */
  name: string;
  /** The cells: each a `CarouselCell`. */
  children: ReactNode;
  className?: string;
}

/** A row of cells that slides. On a phone it is simply swiped. */
export function Carousel({ name, children, className = '' }: CarouselProps) {
  const { lang } = useServices();
  const track = useRef<HTMLUListElement>(null);
  const [ends, setEnds] = useState({ previous: false, next: false });

  function update() {
    const { scrollLeft = 0, clientWidth = 0, scrollWidth = 0 } = track.current ?? {};
    const previous = scrollLeft > 1;
    const next = scrollLeft < scrollWidth - clientWidth - 1;
    setEnds((old) => (old.previous === previous && old.next === next ? old : { previous, next }));
  }

  useEffect(update);

  const slide = (direction: 1 | -1) =>
    track.current?.scrollBy({ left: direction * track.current.clientWidth * 0.9, behavior: 'smooth' });

  const button = (direction: 1 | -1, side: 'previous' | 'next', label: string) => (
    <button
      type="button"
      className={`carousel-button carousel-button-${side} ${ends[side] ? '' : 'carousel-hidden'}`}
      aria-label={label}
      title={label}
      onClick={() => slide(direction)}
    >
      <FontIcon className={direction === 1 ? 'icon-chevron-right' : 'icon-chevron-left'} />
    </button>
  );

  return (
    <section className={`kit-carousel ${className}`} aria-label={`${name} ${lang.values.carousel}`}>
      {button(-1, 'previous', lang.values.previous)}
      <ul ref={track} onScroll={update}>
        {children}
      </ul>
      {button(1, 'next', lang.values.next)}
    </section>
  );
}

export function CarouselCell({ children }: { children: ReactNode }) {
  return <li className="cell-wrapper">{children}</li>;
}
