import type { CartItem } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { CustomCartCompareRule } from '../../../shell/config/builtin/types';
import type { NotificationType } from '../model/shoppingModes';

interface Flag {
  /** Id of the store product. */
  id: Id;
  /** Shown to the shopper. */
  message?: string;
}

/** Effects of a change on the cart. */
export interface CartCompareReply {
  /** Not sold at the new store or time. */
  product_blackout?: Flag[];
  product_inventory?: Flag[];
  /** Made-to-order products that can't be ready in time. */
  configurable_product_leadtime?: Flag[];
  product_pricing?: { id: Id; new_price: number | string; old_price: number | string }[];
  /** Offers that no longer apply. */
  offers?: { id: number }[];
}

/** The configured rule that matches the change. */
export type AppliedRule = Partial<CustomCartCompareRule> & { change: 'fulfillment' };

const findFlag = <Entry extends { id: Id }>(entries: readonly Entry[] | undefined, { store_product }: CartItem) =>
  entries?.find(({ id }) => sameId(id, store_product?.id));

/** Returns the entries of the reply for one item. */
export const getItemFlags = (reply: CartCompareReply, item: CartItem) => ({
  stock: findFlag(reply.product_inventory, item),
  blackout: findFlag(reply.product_blackout, item),
  leadTime: findFlag(reply.configurable_product_leadtime, item),
  price: findFlag(reply.product_pricing, item),
});

/** Returns the affected items. The rule may omit items of which only the price changes. */
export function getFlaggedItems(
  reply: CartCompareReply,
  items: readonly CartItem[],
  rule?: Partial<CustomCartCompareRule>,
) {
  const isPriceOmitted = rule?.omitChanges?.includes('price');
  return items.filter((item) => !isTransferable(reply, item) || (!isPriceOmitted && getItemFlags(reply, item).price));
}

export function isTransferable(reply: CartCompareReply, item: CartItem) {
  const { stock, blackout, leadTime } = getItemFlags(reply, item);
  return !stock && !blackout && !leadTime;
}

/** True if the reply contains no products other than these items. */
export function concernsOnly(reply: CartCompareReply, items: readonly CartItem[]) {
  const { product_blackout, product_inventory, configurable_product_leadtime, product_pricing } = reply;
  return [product_blackout, product_inventory, configurable_product_leadtime, product_pricing]
    .flatMap((entries?: readonly { id: Id }[] | null) => entries ?? [])
    .every(({ id }) => items.some(({ store_product }) => sameId(id, store_product?.id)));
}

const hasEntries = (...lists: (readonly unknown[] | undefined)[]) => lists.some((list) => list?.length);

export function getChangeTypes(reply: CartCompareReply): NotificationType[] {
  const { product_blackout, product_inventory, configurable_product_leadtime, product_pricing, offers } = reply;
  const found: Record<NotificationType, boolean> = {
    price: hasEntries(product_pricing),
    stock: hasEntries(product_blackout, product_inventory, configurable_product_leadtime),
    offer: hasEntries(offers),
  };
  return (['price', 'stock', 'offer'] as const).filter((type) => found[type]);
}

/** Returns the first rule that matches the modes and at least one change, else only `change`. */
export function findRule(
  rules: readonly CustomCartCompareRule[],
  { from, to, changes = [] }: { from?: string | null; to?: string; changes?: NotificationType[] },
): AppliedRule {
  const rule = rules.find(
    (one) =>
      one.from.includes(from ?? '') &&
      one.to.includes(to ?? '') &&
      changes.some((change) => one.triggeredBy?.includes(change)),
  );
  return { ...rule, change: 'fulfillment' };
}
