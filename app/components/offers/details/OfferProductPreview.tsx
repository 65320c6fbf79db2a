/*
 * Shows a short row of products for one part of an offer. `OfferDetails` renders it once per part
 * and passes what `fetchOfferProducts` found, so a part without products arrives with no `items`
 * and leaves no trace on the page.
 */
import { observer } from 'mobx-react-lite';
import { AnalyticsLink } from '../../../shared/kit/AnalyticsLink';
import type { Id } from '../../../shared/records/common';
import type { StoreProduct } from '../../../shared/records/product';
import { RelatedProduct } from '../../product/related/RelatedProduct';
import { PREVIEW_COUNT } from './fetchOfferProducts';
import { texts } from './texts';

interface OfferProductPreviewProps {
  offerId: Id;
  /**
   * Becomes the last segment of the link's state name, so both values must match the states in
   * `offerPages`.
   */
  side: 'conditions' | 'rewards';
  title?: string;
  /**
   * May be longer than the preview, because the list is cut to `PREVIEW_COUNT` when rendered.
   */
  items?: readonly StoreProduct[];
  /** Total number of products. */
  item_count?: number;
}

/** First products of a condition or reward, with a link to all of them. */
export const OfferProductPreview = observer(function OfferProductPreview({
  offerId,
  side,
  title,
  items = [],
  item_count = 0,
}: OfferProductPreviewProps) {
  // Leaves out the heading as well, so no title stands above an empty list.
  if (!items.length) return null;
  // The link depends on the total and not on the items at hand: with 7 products, five are shown
  // and the link appears, while with exactly 5 it is left out.
  return (
    <section className="offer-goods">
      <header>
        <h2>{title}</h2>
        {item_count > PREVIEW_COUNT && (
          <AnalyticsLink
            to={`main.offers.details.${side}`}
            params={{ offerId: String(offerId) }}
            aria-label={`${texts.seeMore}: ${title}`}
            clickAnalytics={{ category: 'offer details see more link' }}
          >
            {texts.seeMore}
          </AnalyticsLink>
        )}
      </header>
      <ul>
        {items.slice(0, PREVIEW_COUNT).map((product, index) => (
          <li key={product.id}>
            <RelatedProduct product={product} location="Offer Details" index={index} />
          </li>
        ))}
      </ul>
    </section>
  );
});
