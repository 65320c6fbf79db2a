/*
 * Turns a loaded collection into one carousel: image placements first, then products, and on
 * mobile a last cell that links to the whole collection. Cells are built as a single list and
 * wrapped afterwards, which lets their labels count across both kinds.
 */
import { observer } from 'mobx-react-lite';
import { Carousel, CarouselCell } from '../../../shared/kit/Carousel';
import { StateLink, type StateLinkProps } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { ProductCell } from '../../product/cell/ProductCell';
import { RelatedProduct } from '../../product/related/RelatedProduct';
import { PlacementTile } from './PlacementTile';
import type { ProductCollectionProps } from './ProductCollection';
import { texts } from './texts';

interface CollectionCellsProps extends ProductCollectionProps {
  /**
   * Required here although optional in the inherited props, so the caller has to settle the
   * default.
   */
  location: string;
  /** Link to the page of the collection. */
  moreLink: StateLinkProps;
}

/** Carousel with the image placements and products of a collection. */
export const CollectionCells = observer(function CollectionCells(props: CollectionCellsProps) {
  const { collection, enablePlacements, location, moreLink } = props;
  const { lang, mobileService } = useServices();
  const { isMobile } = mobileService;
  const { id, name = '', items = [], placements = [] } = collection;
  // Placements without media are dropped before counting, so they leave no gap in the numbering.
  const imagePlacements = enablePlacements ? placements.filter(({ promoted_media }) => promoted_media) : [];
  // With 2 image placements and 10 products this is 12, and the first product is labelled as
  // number 3. The mobile link is not counted.
  const count = imagePlacements.length + items.length;

  // Each kind gets its own `index` starting at 0, for its own handlers. The key prefix keeps a
  // placement apart from a product with the same ID.
  const cells = [
    ...imagePlacements.map((placement, index) => (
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
    <Carousel name={name}>
      {cells.map((cell, index) => (
        <CarouselCell key={cell.key}>
          <fieldset aria-label={lang.templateAsString(texts.aria.productItem, { number: index + 1, count })}>
            {cell}
          </fieldset>
        </CarouselCell>
      ))}
      {isMobile && (
        <CarouselCell>
          <StateLink {...moreLink} className="product-collection-more">
            {texts.viewMore}
          </StateLink>
        </CarouselCell>
      )}
    </Carousel>
  );
});
