/*
 * Prices the same lines twice, with the shopper's current catalog and with that of the requested
 * store, and reports the differences. Both results point to the same line objects, which is how a
 * line is matched between the stores. The new lines are then split by whether the requested mode
 * can supply them, and only the remaining ones count for stock, preparation time and offers.
 */
import dayjs from 'dayjs';
import * as v from 'valibot';
import type { ShoppingMode } from '../../app/shared/records/user';
import { getShopperCatalog, getStoreCatalog, isAvailableFor } from '../products/requestContext';
import { storeById } from '../stores';
import { HttpError, notFound, type Shopper, type World } from '../world';
import { calculateDiscounts } from './discounts';
import { type CartLine, priceLines } from './pricing';

const COMPARISONS = ['store', 'address', 'timeslot', 'fulfillment', 'reservation'];

/**
 * Each field may be missing or null. compareLines then falls back to the shopper's own store and
 * intent, and without a date it doesn't check preparation times.
 */
export const compareBody = v.looseObject({
  store_id: v.nullish(v.union([v.number(), v.string()])),
  fulfillment_type: v.nullish(v.picklist(['pickup', 'delivery', 'instore', 'catering'])),
  /** "2027-03-05 14:00:00" */
  fulfillment_date: v.nullish(v.string()),
});

/**
 * An empty list has length 0, so only sections with something to report remain.
 */
const omitEmptyLists = (lists: Record<string, object[]>) =>
  Object.fromEntries(Object.entries(lists).filter(([, list]) => list.length));

/**
 * Returns what changes for the lines with another store, shopping mode or time: unavailable products, prices and
 * offers.
 */
export function compareLines(
  lines: CartLine[],
  change: string,
  { store_id, fulfillment_type, fulfillment_date }: v.InferOutput<typeof compareBody>,
  shopper: Shopper,
  world: World,
) {
  if (!COMPARISONS.includes(change)) throw new HttpError(400, 40001, `There is no comparison for "${change}".`);
  const storeId = Number(store_id ?? shopper.user.store?.id);
  if (!storeById(storeId)) throw notFound('Store');
  const mode: ShoppingMode = fulfillment_type ?? shopper.user.context?.intent ?? 'pickup';
  const [catalog, otherCatalog] = [getShopperCatalog(shopper, world), getStoreCatalog(storeId, world)];
  // priceLines drops lines that a store doesn't sell, so the two results can differ in length and
  // can't be compared by index.
  const [currentLines, newLines] = [priceLines(lines, catalog, shopper), priceLines(lines, otherCatalog, shopper)];
  // Keyed by line, because two cakes of one order have the same id.
  const newLineByLine = new Map(newLines.map((priced) => [priced.line, priced]));

  const notSold = currentLines.filter(({ line }) => !newLineByLine.has(line));
  const notAvailable = newLines.filter(({ product }) => mode !== 'catering' && !isAvailableFor(mode, product));
  const available = newLines.filter((line) => !notAvailable.includes(line));
  // With a lead time of 120 minutes at 13:00, the earliest time is 15:00, so a fulfillment at
  // 14:00 is reported.
  const getEarliestTime = ({ lead_time = 0 }: { lead_time?: number }) => dayjs().add(lead_time, 'minute');
  // No promo codes are passed, so offers that need a code are left out on both sides.
  const getCompletedOffers = (pricedLines: typeof currentLines, storeCatalog: typeof catalog) =>
    calculateDiscounts(pricedLines, shopper, storeCatalog.byId, []).progress.filter(
      (offer) => offer.clipped && offer.completion_count,
    );
  // Counts only the available lines, so an offer is also lost if a product it needs can't be had
  // in the new mode.
  const stillCompleted = new Set(getCompletedOffers(available, otherCatalog).map(({ id }) => id));

  return omitEmptyLists({
    product_blackout: [
      ...notSold.map(({ product }) => ({ id: product.id, message: 'This store does not sell it.' })),
      ...notAvailable.map(({ product }) => ({ id: product.id, message: 'It is only available for pickup.' })),
    ],
    product_inventory: available
      .filter(({ product }) => product.availability?.stock_level === 3 && storeId !== shopper.user.store?.id)
      .map(({ product }) => ({ id: product.id })),
    configurable_product_leadtime: available
      .filter(
        ({ product }) =>
          fulfillment_date && product.lead_time && dayjs(fulfillment_date).isBefore(getEarliestTime(product)),
      )
      .map(({ product }) => ({ id: product.id, message: 'It takes longer to prepare.' })),
    product_pricing: currentLines.flatMap(({ line, product, unitPrice }) => {
      // Undefined for lines that the new store doesn't sell. They are already in product_blackout
      // and get no price change.
      const new_price = newLineByLine.get(line)?.unitPrice;
      return new_price && new_price !== unitPrice ? { id: product.id, new_price, old_price: unitPrice } : [];
    }),
    offers: getCompletedOffers(currentLines, catalog).flatMap(({ id }) => (stillCompleted.has(id) ? [] : { id })),
  });
}
