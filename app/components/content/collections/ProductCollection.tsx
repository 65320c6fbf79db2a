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
  /** Without products while they are fetched: their place is kept. */
  collection: Collection;
  /** Shows the collection's pictures before its products. */
  enablePlacements?: boolean;
  fullWidth?: boolean;
  padded?: boolean;
  /** What analytics call the place. */
  location?: string;
  layout?: 'mobile-column' | 'mobile-row';
  hideBorder?: boolean;
  /** What is put into the cart on the collection's page counts for this place. */
  attributeAddToCartEvents?: boolean;
}

const PLACEHOLDER_COUNT = 5;

/** The first products of a collection, in a row that slides. */
export const ProductCollection = observer(function ProductCollection(props: ProductCollectionProps) {
  const { collection, padded, layout, attributeAddToCartEvents } = props;
  const { location = 'Homepage Collection' } = props;
  const { analytics, mobileService } = useServices();
  const { isMobile } = mobileService;
  const isRow = layout === 'mobile-row';
  const fullWidth = props.fullWidth || isRow;
  const { id, name } = collection;
  const isLoaded = name !== undefined && collection.items !== undefined;

  const page = {
    to: 'main.shop.collection',
    params: { collection_id: String(id), source: attributeAddToCartEvents ? location : undefined },
    onClick: () => analytics.logEvent('homepage collection see more button', 'click', undefined, id),
  };

  return (
    <section
      className="product-collection"
      data-layout={layout}
      data-full-width={fullWidth || undefined}
      data-padded={padded || undefined}
      data-border={!(props.hideBorder || isRow) || undefined}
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
