/*
 * Loads the unrated products and leads the shopper through them card by card. `Ratings` holds the
 * position in the list, the state of the current card and the sum of points. A rating made in
 * `RatingCard` comes back through `onRate`, which unlocks the button; the button starts the
 * leaving animation, and a timer then moves on to the next product. Once the position passes the
 * end of the list, a closing message with the total appears.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { ContinueShoppingLink } from '../../../shared/display/ContinueShoppingLink';
import { pluralize } from '../../../shared/filters/text';
import { useFetched } from '../../../shared/hooks/useFetched';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { Image } from '../../../shared/kit/Image';
import { LoadingDots } from '../../../shared/kit/Loading';
import type { StoreProduct } from '../../../shared/records/product';
import { focusRegion } from '../../../shared/util/pageTools';
import { useServices } from '../../../shell/services';
import { ProductPrices } from '../../product/prices/ProductPrices';
import { ProductRatingInput } from '../../product/ratings/ProductRatingInput';
import type { RatingReply } from '../../product/record/productsApi';
import './RateProductsPage.css';
import { getProductLabel } from '../../product/record/products';
import { texts } from './texts';

/** Shows purchased products one by one for a rating, which may earn points. */
export const RateProductsPage = observer(function RateProductsPage() {
  const { productsService } = useServices();
  const { value: products, failure } = useFetched('products', () => productsService.getUnrated());
  // The failure comes first because there are no products after a failed load either, and the page
  // would show the loading dots forever.
  if (failure) return <Alert type="error">{texts.defaultErrorMessage}</Alert>;
  if (!products) return <LoadingDots />;
  // `Ratings` is mounted with at least one product, so its first position is valid.
  if (products.length) return <Ratings products={products} />;
  return (
    <div className="rate-products">
      <p>{texts.noProductsToRate}</p>
      <ContinueShoppingLink>{texts.continueShopping}</ContinueShoppingLink>
    </div>
  );
});

/** Milliseconds of the card animation. */
const LEAVE_DURATION = 500;

/**
 * The list is expected to stay the same while the cards are shown, because the position is a plain
 * index into it.
 */
const Ratings = observer(function Ratings({ products }: { products: readonly StoreProduct[] }) {
  const { lang } = useServices();
  const [index, setIndex] = useState(0);
  // Unlocks the button for the current card. A product that already carries a `user_rating`
  // unlocks it as well.
  const [isRated, setRated] = useState(false);
  const [isLeaving, setLeaving] = useState(false);
  // While it is set, it takes the place of the line that counts the remaining items.
  const [pointsMessage, setPointsMessage] = useState('');
  const [totalPointsAwarded, setTotal] = useState(0);
  // Undefined once the index equals the number of products, which is the sign to show the closing
  // message.
  const product = products[index];
  // Includes the current product: with 2 products it is 2 at index 0 and 1 at index 1. Up to three
  // placeholder cards lie behind the current one, so 2 remaining products show a single
  // placeholder.
  const remaining = products.length - index;

  useEffect(() => {
    if (!isLeaving) return;
    // The card is replaced after the animation, and its state is reset in the same step, so the
    // next product starts locked and without the old message. Another click in the meantime sets
    // the same value and doesn't restart the timer.
    const timer = setTimeout(() => {
      setLeaving(false);
      setRated(false);
      setPointsMessage('');
      setIndex((current) => current + 1);
    }, LEAVE_DURATION);
    // Stops the timer when the page is left during the animation.
    return () => clearTimeout(timer);
  }, [isLeaving]);

  // "Next" is disabled until the new product is rated, and would lose the focus.
  useEffect(() => {
    // Index 0 is skipped so that opening the page doesn't move the focus. After the last product
    // the selector finds the heading of the closing message.
    if (index) focusRegion(document.querySelector<HTMLElement>('.rate-products h2'));
  }, [index]);

  function onRate({ points }: RatingReply) {
    setRated(true);
    // A rating without points still unlocks the button, but shows no message and adds nothing to
    // the total.
    if (!points?.awarded) return;
    const { awarded, balance } = points;
    // The total grows across cards: two ratings of 2 points each end in 4.
    setTotal((sum) => sum + awarded);
    // The two amounts are pluralized separately, as in "2 points added to your card 1 point."
    setPointsMessage(
      lang.templateAsString(texts.pointsAdded, {
        points: awarded,
        pluralizedPoint: pluralize(texts.point, awarded),
        total: balance,
        pluralizedPointTotal: pluralize(texts.point, balance),
      }),
    );
  }

  // This return has to stay below the hooks, because React needs them to run in the same order in
  // each render.
  if (!product)
    return (
      <div className="rate-products">
        <h2>{texts.congratulations}</h2>
        <p>
          {totalPointsAwarded > 0
            ? lang.templateAsString(texts.totalPointsAwarded, {
                total: totalPointsAwarded,
                pluralizedPoint: pluralize(texts.point, totalPointsAwarded),
                loyaltyCard: texts.loyaltyCard,
              })
            : texts.allProductsRated}
        </p>
        <ContinueShoppingLink>{texts.continueShopping}</ContinueShoppingLink>
      </div>
    );

  const pluralizedItem = pluralize(texts.item, remaining);
  return (
    <div className="rate-products">
      <p aria-live="polite">
        {pointsMessage || lang.templateAsString(texts.ratingsRemaining, { remaining, pluralizedItem })}
      </p>
      <div className="rating-cards" data-leaving={isLeaving || undefined}>
        {[3, 2, 1].map(
          (place) =>
            remaining > place && (
              <div key={place} data-place={place}>
                {place === 1 && <LoadingDots />}
              </div>
            ),
        )}
        <RatingCard key={product.id} product={product} progress={`${index + 1}/${products.length}`} onRate={onRate} />
      </div>
      <Button disabled={!isRated && !product.user_rating} loading={isLeaving} onClick={() => setLeaving(true)}>
        {remaining > 1 ? texts.next : texts.done}
      </Button>
    </div>
  );
});

interface RatingCardProps {
  product: StoreProduct;
  /**
   * Position and length of the list, such as "2/2".
   */
  progress: string;
  onRate: (reply: RatingReply) => void;
}

/**
 * `Ratings` gives it the product id as its key, so a new product mounts a new card and no state of
 * the previous rating input is carried over.
 */
const RatingCard = observer(function RatingCard({ product, progress, onRate }: RatingCardProps) {
  const { imageURLService } = useServices();
  return (
    <article>
      <small>{progress}</small>
      <Image src={imageURLService.getProductImageURL(product, 'small')} alt="" />
      <ProductPrices product={product} />
      <h2>{getProductLabel(product)}</h2>
      <ProductRatingInput product={product} onRate={onRate} />
    </article>
  );
});
