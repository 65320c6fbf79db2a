import { observer } from 'mobx-react-lite';
import { Carousel, CarouselCell } from '../../../shared/kit/Carousel';
import { Skeleton } from '../../../shared/kit/Skeleton';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { ProductCell } from '../../product/cell/ProductCell';
import { RelatedProduct } from '../../product/related/RelatedProduct';
import type { Collection } from './collectionsService';
import { PlacementTile } from './PlacementTile';
import './ProductCollection.css';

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

const PLACEHOLDERS = 5;

/** The first products of a collection, in a row that slides. */
export const ProductCollection = observer(function ProductCollection(props: ProductCollectionProps) {
  const { collection, enablePlacements, padded, layout, attributeAddToCartEvents } = props;
  const { location = 'Homepage Collection' } = props;
  const { analytics, lang, mobileService } = useServices();
  const { isMobile } = mobileService;
  const isRow = layout === 'mobile-row';
  const fullWidth = props.fullWidth || isRow;
  const { id, name, items = [], placements = [] } = collection;
  const isThere = name !== undefined && collection.items !== undefined;
  const pictures = enablePlacements ? placements.filter(({ promoted_media }) => promoted_media) : [];
  const count = pictures.length + items.length;

  const page = {
    to: 'main.shop.collection',
    params: { collection_id: String(id), source: attributeAddToCartEvents ? location : undefined },
    onClick: () => analytics.logEvent('homepage collection see more button', 'click', undefined, id),
  };

  const cells = [
    ...pictures.map((placement, index) => (
      <PlacementTile key={`placement ${placement.id}`} placement={placement} index={index} />
    )),
    ...items.map(({ store_product: product }, index) =>
      isMobile ? (
        <RelatedProduct key={product.id} product={product} location={location} index={index} />
      ) : (
        <ProductCell
          key={product.id}
          product={product}
          productDetailsModalLink
          location={location}
          locationValue={{ id, display_name: name }}
          index={index}
        />
      ),
    ),
  ];

  return (
    <section
      className="product-collection"
      data-layout={layout}
      data-full-width={fullWidth || undefined}
      data-padded={padded || undefined}
      data-border={!(props.hideBorder || isRow) || undefined}
      aria-busy={!isThere}
    >
      <header>
        {name ? <h2>{name}</h2> : <Skeleton shape="text" width="12rem" height="var(--text-h2)" />}
        {name && (!isMobile || fullWidth) && <StateLink {...page}>{lang.values.viewMore}</StateLink>}
      </header>
      {isThere ? (
        <Carousel name={name}>
          {cells.map((cell, index) => (
            <CarouselCell key={cell.key}>
              <fieldset aria-label={lang.templateAsString(lang.aria.productItem, { number: index + 1, count })}>
                {cell}
              </fieldset>
            </CarouselCell>
          ))}
          {isMobile && (
            <CarouselCell>
              <StateLink {...page} className="product-collection-more">
                {lang.values.viewMore}
              </StateLink>
            </CarouselCell>
          )}
        </Carousel>
      ) : (
        <div className="product-collection-waiting">
          {Array.from({ length: PLACEHOLDERS }, (_, index) => (
            <Skeleton key={index} />
          ))}
        </div>
      )}
    </section>
  );
});
