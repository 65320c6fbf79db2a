import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { Button } from '../../../shared/kit/Button';
import { CellContainer, type CellItem } from './CellContainer';
import './CellSlider.css';
import { texts } from '../texts';

interface CellSliderProps {
  items: readonly CellItem[];
  /** Location of offers and coupons, for analytics. */
  location: string;
  /** Location of products, for analytics. */
  addToCartSource?: string;
}

/** A row of cells with buttons that scroll by its visible width. */
export const CellSlider = observer(function CellSlider({ items, location, addToCartSource }: CellSliderProps) {
  const content = useRef<HTMLDivElement>(null);
  const [canScroll, setCanScroll] = useState({ left: false, right: false });

  function updateButtons() {
    const { scrollLeft = 0, scrollWidth = 0, clientWidth = 0 } = content.current ?? {};
    setCanScroll({ left: scrollLeft > 0, right: scrollLeft < scrollWidth - clientWidth - 1 });
  }
  // The items determine the scroll width. Measured after they are rendered.
  useEffect(() => {
    const timer = setTimeout(updateButtons);
    return () => clearTimeout(timer);
  }, [items]);

  const scroll = (widths: 1 | -1) =>
    content.current?.scrollBy({ left: widths * content.current.clientWidth, behavior: 'smooth' });

  return (
    <div className="cell-slider">
      {canScroll.left && (
        <Button round iconBefore="icon-chevron-left" aria-label={texts.aria.previous} onClick={() => scroll(-1)} />
      )}
      <div ref={content} className="cell-slider-content" onScroll={updateButtons}>
        <CellContainer items={items} location={location} addToCartSource={addToCartSource} />
      </div>
      {canScroll.right && (
        <Button round iconBefore="icon-chevron-right" aria-label={texts.next} onClick={() => scroll(1)} />
      )}
    </div>
  );
});
