/*
 * Frames a collection with a heading, a link to its page and the carousel of its products. Until
 * the data is there, skeletons take the place of the missing parts; the heading can appear before
 * the products. The link's definition is built once and serves both the header and the carousel's
 * last mobile cell, so both navigate and log alike.
 */
import { observer } from 'mobx-react-lite';
import { Skeleton } from '../../../shared/kit/Skeleton';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { CollectionCells } from './CollectionCells';
import type { Collection } from './collectionsService';
import './ProductCollection.css';
import { texts } from './texts';

export interface ProductCollectionProps {
  /** Shows placeholders while `name` or `items` is `undefined`. */
  collection: Collection;
  /** Shows the image placements of the collection before its products. */
  enablePlacements?: boolean;
  fullWidth?: boolean;
  padded?: boolean;
  /** For analytics. */
  location?: string;
  layout?: 'mobile-column' | 'mobile-row';
  /** Passes `location` to the collection's page, so that items added there are attributed to it. */
  attributeAddToCartEvents?: boolean;
}

const PLACEHOLDER_COUNT = 5;

/** Carousel with the first products of a collection and a link to its page. */
export const ProductCollection = observer(function ProductCollection(props: ProductCollectionProps) {
  const { collection, padded, layout, attributeAddToCartEvents } = props;
  // The default has to be handed to `CollectionCells` after the spread props, which may lack a
  // location.
  const { location = 'Homepage Collection' } = props;
  const { analytics, mobileService } = useServices();
  const { isMobile } = mobileService;
  const isRow = layout === 'mobile-row';
  // The row layout implies full width, which also keeps the header link on mobile.
  const fullWidth = props.fullWidth || isRow;
  const { id, name } = collection;
  // An empty `items` array counts as loaded and gives a carousel without products; only
  // `undefined` keeps the skeletons.
  const isLoaded = name !== undefined && collection.items !== undefined;

  // `source` stays `undefined` unless attribution is requested.
  const page = {
    to: 'main.shop.collection',
    params: { collection_id: String(id), source: attributeAddToCartEvents ? location : undefined },
    onClick: () => analytics.logEvent('homepage collection see more button', 'click', undefined, id),
  };

  // `|| undefined` removes a data attribute. React would write `false` as text, and a CSS selector
  // for the attribute's presence would still match.
  return (
    <section
      className="product-collection"
      data-layout={layout}
      data-full-width={fullWidth || undefined}
      data-padded={padded || undefined}
      data-border={!isRow || undefined}
      aria-busy={!isLoaded}
    >
      <header>
        {name ? <h2>{name}</h2> : <Skeleton shape="text" width="12rem" height="var(--text-h2)" />}
        {name && (!isMobile || fullWidth) && (
          <StateLink {...page}>
            {texts.viewMore} <VisuallyHidden>{name}</VisuallyHidden>
          </StateLink>
        )}
      </header>
      {isLoaded ? (
        <CollectionCells {...props} location={location} moreLink={page} />
      ) : (
        <div className="product-collection-waiting">
          {Array.from({ length: PLACEHOLDER_COUNT }, (_, index) => (
            <Skeleton key={index} />
          ))}
        </div>
      )}
    </section>
  );
});
