/*
 * Draws the top of a collection page: a background picture, a back link to the home page on
 * phones, then the name and the description as markup. Parts without data are left out, so an
 * empty collection still gives the background box and, on phones, the back link unless `hideBack`
 * is set.
 */
import { observer } from 'mobx-react-lite';
import { StateLink } from '../../shell/StateLink';
import { useServices } from '../../shell/services';
import { FontIcon } from '../kit/Icon';
import { Markup } from '../markup/Markup';
import type { ProductListPage } from '../records/product';
import './FeaturedHeader.css';
import { texts } from './texts';

interface FeaturedHeaderProps {
  collection: Pick<ProductListPage, 'name' | 'show_name_with_details' | 'description' | 'images'>;
  hideBack?: boolean;
}

/** Header of a featured collection. */
export const FeaturedHeader = observer(function FeaturedHeader({ collection, hideBack }: FeaturedHeaderProps) {
  const { mobileService } = useServices();
  const { description, images } = collection;
  // Becomes false when the collection doesn't want its name shown; the heading is then dropped,
  // and only a description can add `header-has-text`.
  const name = collection.show_name_with_details && collection.name;
  // Phones fall back to the desktop picture if they have none of their own; desktops never use the
  // mobile one.
  const image = (mobileService.isMobile && images?.mobile) || images?.desktop;
  // An image is either a bare address or an object. Spreading `undefined` gives `{}`, so without
  // an image `src` is undefined and no `<img>` is drawn.
  const { src, alt_text } = typeof image === 'string' ? { src: image, alt_text: '' } : { ...image };
  return (
    <section className="featured-header">
      <div
        className={name || description ? 'featured-header-background header-has-text' : 'featured-header-background'}
      >
        {src && <img src={src} alt={alt_text ?? ''} />}
      </div>
      {mobileService.isMobile && !hideBack && (
        <StateLink to="main.home" className="mobile-back-button" aria-label={texts.aria.goBack}>
          <FontIcon className="icon-back" />
        </StateLink>
      )}
      {name && (
        <h1>
          <Markup html={name} />
        </h1>
      )}
      {description && (
        <p>
          <Markup html={description} />
        </p>
      )}
    </section>
  );
});
