/*
 * Puts all slides into a scrollable track and derives the current one from the scroll position.
 * Swiping reaches `updateCurrent` through scroll events; a dot calls `show`, which scrolls the
 * track and so leads to the same events. The current index decides which dot is marked and which
 * slide can be used.
 */
import { observer } from 'mobx-react-lite';
import { type ReactNode, useRef, useState } from 'react';
import { useServices } from '../../shell/services';
import './Slides.css';
import { texts } from './texts';

interface SlidesProps {
  /** Accessible name. */
  label: string;
  slides: readonly ReactNode[];
  className?: string;
}

/** Shows one slide at a time. Slides are changed by swiping or with dots. */
export const Slides = observer(function Slides({ label, slides, className = '' }: SlidesProps) {
  const { lang } = useServices();
  const track = useRef<HTMLDivElement>(null);
  const [current, setCurrent] = useState(0);
  const { aria } = texts;

  function updateCurrent() {
    const { scrollLeft, clientWidth } = track.current as HTMLDivElement;
    // Rounds to the nearest slide: at 500 pixels in a track 300 pixels wide, 1.67 gives index 2. A
    // track without layout has a width of 0, and the division would give `NaN`.
    if (clientWidth) setCurrent(Math.round(scrollLeft / clientWidth));
  }

  function show(index: number) {
    // Marks the dot at once, without waiting for a scroll event.
    setCurrent(index);
    track.current?.scrollTo({ left: index * track.current.clientWidth });
  }

  // All slides stay rendered, but the others are `inert`, so that Tab can't move focus into a
  // slide out of view.
  return (
    <section className={`kit-slides ${className}`} aria-label={label}>
      <div ref={track} onScroll={updateCurrent}>
        {slides.map((slide, index) => (
          <fieldset
            key={index}
            aria-label={lang.templateAsString(aria.slideNumberOfCount, { number: index + 1, count: slides.length })}
            inert={index !== current}
          >
            {slide}
          </fieldset>
        ))}
      </div>
      {slides.length > 1 && (
        <ol className="carousel-indicators">
          {slides.map((_, index) => (
            <li key={index}>
              <button
                type="button"
                className={index === current ? 'active' : undefined}
                aria-label={lang.templateAsString(aria.goToSlide, { index: index + 1 })}
                aria-current={index === current}
                onClick={() => show(index)}
              />
            </li>
          ))}
        </ol>
      )}
    </section>
  );
});
