/*
 * Shows a promoted collection with its image, name, number of products and, if present, a common
 * price and a ribbon. A click opens the collection in a modal or on its own page, depending on its
 * size. The end of the sale appears only in the popover of the ribbon, so it needs a `promo_tag`
 * besides the date itself.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import type { Id } from '../../../shared/records/common';
import type { PromotedMedia } from '../../../shared/records/placement';
import { useServices } from '../../../shell/services';
import { Ribbon } from '../../product/cell/CellRibbons';
import { CellImage } from '../../product/layout/CellImage';
import type { Priced } from '../../product/prices/ProductPrice';
import { ProductPrices } from '../../product/prices/ProductPrices';
import { formatEndDate } from '../progress/offerValidity';
import { texts } from './texts';
import './OfferCell.css';

/** A promoted collection of products. May have a common price. */
export interface PromoCollection extends Partial<Priced> {
  /** Number of products. */
  count: number;
  collection: { id: Id; name: string };
  /**
   * `medium` may be null, which the cell turns into `undefined` before passing it to `CellImage`.
   */
  images?: { tile: { medium: string | null } };
  /** Short label, such as "From $2.99". */
  promo_tag?: string;
  sale_end_date?: string;
}

interface PromoCollectionCellProps {
  promoCollection: PromoCollection;
  promotedMedia?: PromotedMedia;
}

/** Cell of a promoted collection in a grid of products. */
export const PromoCollectionCell = observer(function PromoCollectionCell({
  promoCollection,
  promotedMedia,
}: PromoCollectionCellProps) {
  const { collectionModal, config, lang, mobileService, router } = useServices();
  const { click } = useAnalyticsProps();
  const { count, collection, images, promo_tag, sale_end_date: end, base_price } = promoCollection;
  const { id, name } = collection;

  // The limit itself still fits the modal: with a maximum of 20, a collection of 20 opens there
  // and one of 21 goes to the page. The route gets the id as a string, the modal gets it
  // unchanged.
  function open() {
    if (count > config.maxNumberOfCollectionItemsPerModal)
      void router.stateService.go('main.shop.collection', { collection_id: String(id) });
    else collectionModal.open(['collections', id]);
  }
  // Holds for a date that the shop wants shown, and not on mobile. Otherwise the ribbon gets a
  // falsy `popover`.
  const hasEnd = end && config.showSaleEndDate && !mobileService.isMobile;
  // `base_price` is repeated after the spread because it is optional in `PromoCollection`. The
  // check before it narrows the separate variable, not the property of the object.
  return (
    <div className="offer-cell">
      <button type="button" {...click('promo collection cell', 'click')} onClick={open}>
        <CellImage
          promotedMedia={promotedMedia}
          defaultImage={images?.tile.medium ?? undefined}
          useImageTag
          lazyLoadImage
        />
        <strong>{name}</strong>
        {base_price && <ProductPrices product={{ ...promoCollection, base_price }} />}
        <small>
          {count} {texts.items.toLowerCase()}
        </small>
      </button>
      {promo_tag && (
        <Ribbon className="sale" popover={hasEnd && formatEndDate({ end_date: end }, 'MMM D', lang)}>
          {promo_tag}
        </Ribbon>
      )}
    </div>
  );
});
