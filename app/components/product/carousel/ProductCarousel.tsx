/*
 * Renders a large product image and, if there is a choice, a list of thumbnail buttons that switch
 * it on click or on hover. The chosen index is local state, but the large image, its alternative
 * text and the active button all follow `currentIndex`, which is derived from it on each render.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Image } from '../../../shared/kit/Image';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import { plainText } from '../../../shared/markup/plainText';
import type { StoreProduct, TileImages } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import './ProductCarousel.css';
import { texts } from './texts';

const MAX_IMAGES = 6;

interface ProductCarouselProps {
  /**
   * Without images the section is still rendered, announcing zero slides.
   */
  images?: TileImages[];
  product: Pick<StoreProduct, 'name'>;
}

/** Shows one product image, with thumbnails to select another. */
export const ProductCarousel = observer(function ProductCarousel({ images = [], product }: ProductCarouselProps) {
  const { imageURLService, lang } = useServices();
  const { aria } = texts;
  // Survives a change of product when React reuses the component, so rendering reads
  // `currentIndex` instead.
  const [selectedIndex, setSelectedIndex] = useState(0);
  // Cut before anything is counted, so the announced number, the index check and the thumbnails
  // agree: nine images give six slides.
  const visibleImages = images.slice(0, MAX_IMAGES);
  // The component may be reused for a product with fewer images.
  const currentIndex = selectedIndex < visibleImages.length ? selectedIndex : 0;
  // A single image gets neither thumbnails nor a view number in its alternative text.
  const hasChoice = visibleImages.length > 1;
  // Takes `undefined` too, because an empty list has no image at index 0.
  const getUrl = (image: TileImages | undefined, size: 'small' | 'medium') =>
    imageURLService.getProductImageURLFromArray(image, size);
  const name = plainText(product.name);
  return (
    <section className="product-carousel" aria-label={aria.productImageCarousel}>
      <VisuallyHidden>
        {lang.templateAsString(aria.productImageCarouselInstructions, { number: visibleImages.length })}
      </VisuallyHidden>
      <Image
        eager
        src={getUrl(visibleImages[currentIndex], 'medium')}
        fallback={imageURLService.getSearchImageUrl()}
        fillStyle="contain"
        alt={hasChoice ? `${name}, ${texts.view} ${currentIndex + 1}` : name}
      />
      {hasChoice && (
        <ul>
          {visibleImages.map((image, index) => (
            <li key={index}>
              <button
                type="button"
                className={index === currentIndex ? 'active' : undefined}
                aria-current={index === currentIndex || undefined}
                aria-label={lang.templateAsString(aria.goToSlide, { index: index + 1 })}
                onClick={() => setSelectedIndex(index)}
                onMouseEnter={() => setSelectedIndex(index)}
              >
                <Image src={getUrl(image, 'small')} alt="" />
              </button>
            </li>
          ))}
        </ul>
      )}
    </section>
  );
});
