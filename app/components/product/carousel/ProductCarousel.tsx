import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Image } from '../../../shared/kit/Image';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import { plainText } from '../../../shared/markup/plainText';
import type { StoreProduct, TileImages } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import './ProductCarousel.css';
import { texts } from './texts';

const MOST = 6;

interface ProductCarouselProps {
  images?: TileImages[];
  product: Pick<StoreProduct, 'name'>;
}

/** The pictures of a product: one large, the others to choose from. */
export const ProductCarousel = observer(function ProductCarousel({ images = [], product }: ProductCarouselProps) {
  const { imageURLService, lang } = useServices();
  const { aria } = texts;
  const [chosen, setCurrent] = useState(0);
  const kept = images.slice(0, MOST);
  // Another product may have fewer.
  const current = chosen < kept.length ? chosen : 0;
  const hasChoice = kept.length > 1;
  const urlOf = (image: TileImages | undefined, size: 'small' | 'medium') =>
    imageURLService.getProductImageURLFromArray(image, size);
  const name = plainText(product.name);
  return (
    <section className="product-carousel" aria-label={aria.productImageCarousel}>
      <VisuallyHidden>
        {lang.templateAsString(aria.productImageCarouselInstructions, { number: kept.length })}
      </VisuallyHidden>
      <Image
        eager
        src={urlOf(kept[current], 'medium')}
        fallback={imageURLService.getSearchImageUrl()}
        fillStyle="contain"
        alt={hasChoice ? `${name}, ${texts.view} ${current + 1}` : name}
      />
      {hasChoice && (
        <ul>
          {kept.map((image, index) => (
            <li key={index}>
              <button
                type="button"
                className={index === current ? 'active' : undefined}
                aria-current={index === current || undefined}
                aria-label={lang.templateAsString(aria.goToSlide, { index: index + 1 })}
                onClick={() => setCurrent(index)}
                onMouseEnter={() => setCurrent(index)}
              >
                <Image src={urlOf(image, 'small')} alt="" />
              </button>
            </li>
          ))}
        </ul>
      )}
    </section>
  );
});
