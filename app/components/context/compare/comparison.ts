import type { CartItem } from '../../../shared/records/cart';
import { type Id, sameId } from '../../../shared/records/common';
import type { CustomCartCompareRule } from '../../../shell/config/builtin/types';
import { NOTIFICATION_TYPES, type NotificationType } from '../model/shoppingModes';

interface Flag {
  /** Of the store product. */
  id: Id;
  /** For the shopper. */
  message?: string;
}

/** What a change would do to the cart, as the server says it. */
export interface CartCompareReply {
  /** Not sold there. */
  product_blackout?: Flag[];
  /** Out of stock there. */
  product_inventory?: Flag[];
  /** Takes longer to make than there is time. */
  configurable_product_leadtime?: Flag[];
  product_pricing?: { id: Id; new_price: number | string; old_price: number | string }[];
  /** No longer apply. */
  offers?: { id: number }[];
}

/** A rule of the configuration, with the change that it was found for. */
export type AppliedRule = Partial<CustomCartCompareRule> & { change: 'fulfillment' };

const findFlag = <Entry extends { id: Id }>(entries: readonly Entry[] | undefined, { store_product }: CartItem) =>
  entries?.find(({ id }) => sameId(id, store_product?.id));

/** What the reply says of one item. */
export const getItemFlags = (reply: CartCompareReply, item: CartItem) => ({
  stock: findFlag(reply.product_inventory, item),
  blackout: findFlag(reply.product_blackout, item),
  leadTime: findFlag(reply.configurable_product_leadtime, item),
  price: findFlag(reply.product_pricing, item),
});

export function isTransferable(reply: CartCompareReply, item: CartItem) {
  const { stock, blackout, leadTime } = getItemFlags(reply, item);
  return !stock && !blackout && !leadTime;
}

/** Whether all products that the reply names are among the items. */
export function concernsOnly(reply: CartCompareReply, items: readonly CartItem[]) {
  const { product_blackout, product_inventory, configurable_product_leadtime, product_pricing } = reply;
  return [product_blackout, product_inventory, configurable_product_leadtime, product_pricing]
    .flatMap((entries?: readonly { id: Id }[] | null) => entries ?? [])
    .every(({ id }) => items.some(({ store_product }) => sameId(id, store_product?.id)));
}

const hasEntries = (...lists: (readonly unknown[] | undefined)[]) => lists.some((list) => list?.length);

export function getChangeTypes(reply: CartCompareReply): NotificationType[] {
  const { product_blackout, product_inventory, configurable_product_leadtime, product_pricing, offers } = reply;
  return [
    ...(hasEntries(product_pricing) ? [NOTIFICATION_TYPES.PRICE] : []),
    ...(hasEntries(product_blackout, product_inventory, configurable_product_leadtime)
      ? [NOTIFICATION_TYPES.STOCK]
      : []),
    ...(hasEntries(offers) ? [NOTIFICATION_TYPES.OFFER] : []),
  ];
}

/** The first rule for that way and at least one of the changes; an empty one when there is none. */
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
