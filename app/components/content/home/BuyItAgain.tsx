/*
 * Loads the shopper's most frequent purchases and shows them as a product carousel, or shows
 * nothing. The outer component decides from the configuration whether this instance is wanted and
 * fetches only then. The inner one is mounted once there is a collection, so no impression is
 * logged for a hidden carousel. A malformed or short collection ends as `undefined`, which hides
 * the carousel.
 */
import { observer } from 'mobx-react-lite';
import { getContextKey } from '../../../platform/session/contextCache';
import { useFetched } from '../../../shared/hooks/useFetched';
import type { Placement } from '../../../shared/records/placement';
import { type Services, useServices } from '../../../shell/services';
import { type Collection, PREVIEW_SIZE } from '../collections/collectionsService';
import { ProductCollection, type ProductCollectionProps } from '../collections/ProductCollection';
import { usePlacementImpression } from '../placements/usePlacementImpression';

/** For analytics. */
const BUY_IT_AGAIN_TEXT = 'buy it again carousel';
/** The carousel is hidden if it has at most this many products. */
const TOO_FEW_ITEMS = 5;

type BuyItAgainProps = Pick<ProductCollectionProps, 'layout' | 'attributeAddToCartEvents'>;

/** The shopper's most frequent purchases. With `at` it is only shown if the configured location matches. */
export const BuyItAgain = observer(function BuyItAgain({
  at,
  ...collectionProps
}: BuyItAgainProps & { at?: 'top' | 'bottom' }) {
  const services = useServices();
  const { buyItAgain } = services.config;
  // A page can contain a 'top' and a 'bottom' instance. If the configured location is 'top', the
  // 'bottom' one gets false here and requests nothing.
  const isVisible = buyItAgain.enabled && (!at || at === buyItAgain.location);
  // The result depends on both the visibility and the session context, so both are part of the
  // key.
  const { value: collection } = useFetched(`${isVisible} ${getContextKey(services)}`, async () =>
    isVisible ? fetchMostFrequent(services) : undefined,
  );
  return collection ? <BuyItAgainCollection collection={collection} {...collectionProps} /> : null;
});

/**
 * The carousel has no placement record, so a single empty placement stands for it. As a constant
 * it is the same array on each render.
 */
const IMPRESSION = [{}] as Placement[];

function BuyItAgainCollection(props: BuyItAgainProps & { collection: Collection }) {
  usePlacementImpression(IMPRESSION, 'homepage', BUY_IT_AGAIN_TEXT);
  return <ProductCollection {...props} location={BUY_IT_AGAIN_TEXT} />;
}

async function fetchMostFrequent({ collectionsService, config, errorReporting }: Services) {
  const collection = await collectionsService.getCollection('most_frequent', PREVIEW_SIZE);
  if (!Array.isArray(collection.items)) {
    errorReporting.captureMessage('invalid buyItAgain collection data returned, not rendering it');
    return undefined;
  }
  // The total decides, not the number of loaded items: 5 hides the carousel, 6 shows it, and a
  // missing count is treated as 0.
  if ((collection.item_count ?? 0) <= TOO_FEW_ITEMS) return undefined;
  // The tag is redundant here, because all products were purchased.
  const items = collection.items.map(({ store_product: product }) => ({
    store_product: { ...product, tags: product.tags?.filter((tag) => tag !== 'purchased') },
  }));
  // The result is a new object with copied products, so the collection that came from the service
  // keeps its own name and tags.
  return { ...collection, name: config.buyItAgain.displayName, items };
}
