/*
 * Gathers the products that the details of an offer preview, grouped by condition and reward. An
 * offer with one part on each side asks for each side separately, and an offer with several parts
 * gets them all from one request. Products of a collection come from `collectionsService` and take
 * the place of what the offer's own request gave. The results are matched to the parts by index.
 */
import type { Offer, OfferCondition } from '../../../shared/records/offer';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import type { OfferSide } from '../offersApi';

/** Number of products shown before the link to all of them. */
export const PREVIEW_COUNT = 5;

/**
 * Both fields stay undefined when there is nothing to show, which the preview treats as an empty
 * list.
 */
interface ProductPreview {
  items?: readonly StoreProduct[];
  item_count?: number;
}

/** Returns the additional parts if there are several, because they include the main one. */
const getParts = <Part>(main: Part, additional: Part[] = []) => (additional.length > 1 ? additional : [main]);

/** Fetches the first products of each condition and reward. A failed request leaves its part empty. */
export async function fetchOfferProducts(services: Services, offer: Offer) {
  // A single additional part doesn't count: with one entry the result is the main part, with two
  // it is those two.
  const conditions = getParts(offer.condition, offer.additional_cdns);
  const rewards = getParts(offer.reward, offer.additional_rwds);
  const isSimple = conditions.length === 1 && rewards.length === 1;
  // The two requests don't depend on each other and run in parallel. The collection is that of the
  // main condition.
  const [byPart, collectionProducts] = await Promise.all([
    isSimple ? fetchSimpleOffer(services, offer) : fetchByPart(services, offer),
    fetchCollection(services, offer.condition),
  ]);
  return {
    conditions: conditions.map((part, index) => {
      // False or undefined unless the part is a collection and its products were loaded.
      const isCollected = part.type === 'collection' && collectionProducts;
      // If the answer has fewer entries than the offer has parts, the index gives undefined.
      // Spreading that adds nothing, so the part remains without products.
      return { part, ...(isCollected ? collectionProducts : byPart.conditions[index]) };
    }),
    rewards: rewards.map((part, index) => ({ part, ...byPart.rewards[index] })),
  };
}

async function fetchSimpleOffer({ offersService }: Services, { id, condition, reward }: Offer) {
  const fetchSide = (side: OfferSide): Promise<ProductPreview> =>
    offersService.getProducts(id, side, { limit: PREVIEW_COUNT }).catch(noProducts);
  // A cart condition has no products of its own, and those of a collection are loaded by
  // `fetchCollection`.
  const hasConditionProducts = condition.type !== 'cart' && condition.type !== 'collection';
  const [conditionProducts, rewardProducts] = await Promise.all([
    hasConditionProducts ? fetchSide('condition_products') : noProducts(),
    reward.type === 'products' ? fetchSide('reward_products') : noProducts(),
  ]);
  // Arrays of one entry, so that the caller can use index 0 just as with an offer in several
  // parts.
  return { conditions: [conditionProducts], rewards: [rewardProducts] };
}

const noProducts = (): ProductPreview => ({});

async function fetchByPart(
  { offersService }: Services,
  { id }: Offer,
): Promise<{ conditions: ProductPreview[]; rewards: ProductPreview[] }> {
  // One request serves both sides, so its failure empties both. The empty arrays keep the lookup
  // by index working.
  const { cdn_products, rwd_products } = await offersService
    .getPartProducts(id, PREVIEW_COUNT)
    .catch(() => ({ cdn_products: [], rwd_products: [] }));
  return { conditions: cdn_products, rewards: rwd_products };
}

async function fetchCollection(
  { collectionsService }: Services,
  { collection }: OfferCondition,
): Promise<ProductPreview | undefined> {
  // Saves the request for conditions without a collection. The caller then uses the products found
  // by part.
  if (!collection) return undefined;
  const { items = [], item_count } = await collectionsService.getCollection(collection.collection.id, PREVIEW_COUNT);
  // Unwraps the products, because the preview expects them without the collection's entries around
  // them.
  return { items: items.map(({ store_product }) => store_product), item_count };
}
