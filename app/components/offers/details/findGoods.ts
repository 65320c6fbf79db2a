/*
 * Collects a few products for each part of an offer. `findGoods` first decides what the parts are,
 * then asks either once per side or once for everything, and at the same time loads the collection
 * of the main condition. It finally joins each part with its products by position, so the order of
 * the lists must follow that of the parts.
 */
import type { Offer, OfferCondition } from '../../../shared/records/offer';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import type { OfferSide } from '../offersApi';

/** As many products as a group shows before the page with all of them. */
export const FEW = 5;

interface Goods {
  /**
   * Undefined, not an empty array, when `none` stands for the answer.
   */
  items?: readonly StoreProduct[];
  item_count?: number;
}

/** More than one of them make an offer in several parts. */
const partsOf = <Part>(main: Part, additional: Part[] = []) => (additional.length > 1 ? additional : [main]);

/** The first products of each condition and reward of an offer. What can't be had stays empty. */
export async function findGoods(services: Services, offer: Offer) {
  // The main condition gives way only to two or more additional ones.
  const conditions = partsOf(offer.condition, offer.additional_cdns);
  const rewards = partsOf(offer.reward, offer.additional_rwds);
  // Both sides must have one part. Two conditions with one reward already take the request for all
  // parts.
  const isSimple = conditions.length === 1 && rewards.length === 1;
  const [byPart, collected] = await Promise.all([
    isSimple ? findSimple(services, offer) : findByPart(services, offer),
    findCollected(services, offer.condition),
  ]);
  return {
    conditions: conditions.map((part, at) => {
      // Collected products win over those found by part, but just for conditions of type
      // `collection`.
      const isCollected = part.type === 'collection' && collected;
      return { part, ...(isCollected ? collected : byPart.conditions[at]) };
    }),
    rewards: rewards.map((part, at) => ({ part, ...byPart.rewards[at] })),
  };
}

async function findSimple({ offersService }: Services, { id, condition, reward }: Offer) {
  // The failure is caught per side, so a failed request for rewards leaves the products of the
  // condition in place.
  const ask = (side: OfferSide): Promise<Goods> => offersService.getProducts(id, side, { limit: FEW }).catch(none);
  const hasOwn = condition.type !== 'cart' && condition.type !== 'collection';
  const [earning, earned] = await Promise.all([
    hasOwn ? ask('condition_products') : none(),
    reward.type === 'products' ? ask('reward_products') : none(),
  ]);
  // Wrapped in arrays to give the same shape as `findByPart`.
  return { conditions: [earning], rewards: [earned] };
}

const none = (): Goods => ({});

async function findByPart(
  { offersService }: Services,
  { id }: Offer,
): Promise<{ conditions: Goods[]; rewards: Goods[] }> {
  // Asks for at most `FEW` products and falls back to empty lists on failure, so each part is then
  // shown without goods.
  const { cdn_products, rwd_products } = await offersService
    .getPartProducts(id, FEW)
    .catch(() => ({ cdn_products: [], rwd_products: [] }));
  return { conditions: cdn_products, rewards: rwd_products };
}

async function findCollected(
  { collectionsService }: Services,
  { collection }: OfferCondition,
): Promise<Goods | undefined> {
  // Without a collection there is nothing to request, and undefined makes `findGoods` keep the
  // other result.
  if (!collection) return undefined;
  const { items = [], item_count } = await collectionsService.getCollection(collection.collection.id, FEW);
  return { items: items.map(({ store_product }) => store_product), item_count };
}
