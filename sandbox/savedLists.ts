/*
 * Keeps the saved lists of each shopper in memory and serves them. A stored list holds only
 * product ids, quantities and options; `toRecord` looks up products and prices anew for every
 * reply, so they follow the shopper's current store. The routes find a list through `listsOf` and
 * `findList`, change it in place and reply with its record.
 */
import * as v from 'valibot';
import type { StoreProduct } from '../app/shared/records/product';
import type { SavedList } from '../app/shared/records/savedList';
import { getLinePrice } from './cart/linePrices';
import { HOME_STORE, storeSeeds } from './data/stores';
import { type Line, lineSchema, mergeLines } from './lines';
import { getStoreCatalog } from './products/requestContext';
import { toDecimal } from './products/storeCatalog';
import {
  HttpError,
  memoizeByOwner,
  nextId,
  notFound,
  parseJsonBody,
  type RouteModule,
  requireRegistered,
  type Shopper,
} from './world';

interface StoredList {
  id: number;
  name: string;
  lines: Line[];
}

const line = (id: number, quantity: number): Line => ({
  id,
  item_type: 'store_product',
  store_product: { id },
  quantity,
  product_config: null,
});

/** Only available in stores with catering. */
const CHEESE_TRAY = 1703;

/**
 * The routes add to and remove from this array directly, so they depend on getting the same one
 * back for a shopper each time. The examples are in the order of the replies, newest first.
 */
const listsOf = memoizeByOwner(({ seed }: Shopper): StoredList[] =>
  seed?.hasHistory
    ? [
        { id: 3, name: 'Birthday party', lines: [line(421, 1), line(902, 4), line(CHEESE_TRAY, 1), line(614, 2)] },
        { id: 2, name: 'Taco night', lines: [line(201, 1), line(410, 1), line(905, 1), line(508, 1)] },
        {
          id: 1,
          name: 'Weekly basics',
          lines: [line(502, 1), line(401, 1), line(543, 1), line(112, 6), line(127, 1.5)],
        },
      ]
    : [],
);

/**
 * Trimming comes first, so a name of blanks counts as empty, and the limit of 100 applies to what
 * is left.
 */
const name = v.pipe(v.string(), v.trim(), v.nonEmpty('Please give the list a name.'), v.maxLength(100));
const listBody = v.object({ name, items: v.optional(v.array(lineSchema), []) });
/**
 * Whatever is left out stays as it is: no name keeps the old one, and no items means that nothing
 * is merged.
 */
const changeBody = v.object({
  name: v.optional(name),
  items: v.optional(v.array(lineSchema), []),
  require_pricing: v.optional(v.boolean(), true),
});

/** Saved lists, newest first. */
export const savedLists: RouteModule = (app, world) => {
  /** Products that the shopper's store doesn't sell stay on the list, marked as unavailable. */
  function productFor({ user }: Shopper, id = 0): StoreProduct {
    const storeId = user.store?.id ?? HOME_STORE;
    const product = getStoreCatalog(storeId, world).byId.get(id);
    if (product) return product;
    // Searches the other stores in the order of their seeds and takes the first match. The product
    // is copied before its status is changed, because the original belongs to that store's
    // catalog. An id that no store knows makes the whole request fail with 404.
    for (const store of storeSeeds) {
      const other = getStoreCatalog(store.id, world).byId.get(id);
      if (other) return { ...other, status: false };
    }
    throw notFound('Product');
  }
  const toRecord = ({ id, name, lines }: StoredList, shopper: Shopper, hasPrices = true): SavedList => ({
    id: String(id),
    name,
    items: lines.map((line) => {
      const product = productFor(shopper, line.store_product?.id);
      // This `quantity` comes with the price and isn't the one on the list. If 500 cents are the
      // price for 2, the unit price is 250 cents.
      const { cents, quantity } = getLinePrice(product, line.product_config?.options ?? [], false);
      return {
        id: String(line.id),
        item_type: 'store_product',
        store_product: product,
        order_by_weight: product.order_by_weight,
        quantity: line.quantity,
        product_config: line.product_config as SavedList['items'][number]['product_config'],
        ...(hasPrices && { unit_price: toDecimal(cents / quantity) }),
      };
    }),
  });
  const findList = (shopper: Shopper, id: string) => {
    const list = listsOf(shopper).find((one) => String(one.id) === id);
    if (!list) throw notFound('List');
    return list;
  };

  // `own` is the list being changed. Leaving it out of the comparison lets a shopper save a list
  // under the name it already has. Names are compared exactly, so "Taco Night" may stand beside
  // "Taco night".
  const checkName = (shopper: Shopper, name: string, own?: StoredList) => {
    if (listsOf(shopper).some((list) => list !== own && list.name === name))
      throw new HttpError(400, 40014, 'You already have a list with this name.');
  };

  app.get('/user_lists', (context) => {
    const { shopper } = context.var;
    const items = listsOf(shopper).map((list) => toRecord(list, shopper));
    return context.json({ items, item_count: items.length });
  });
  app.post('/user_lists', async (context) => {
    const shopper = requireRegistered(context);
    const { name, items } = await parseJsonBody(context, listBody);
    checkName(shopper, name);
    const list = { id: nextId(), name, lines: mergeLines([], items) };
    // Put at the front to keep the newest list first.
    listsOf(shopper).unshift(list);
    return context.json(toRecord(list, shopper));
  });
  app.get('/user_lists/:id', (context) => {
    const shopper = requireRegistered(context);
    // Prices are left out only for the exact text 'false'; without the parameter they are
    // included.
    const hasPrices = context.req.query('require_pricing') !== 'false';
    return context.json(toRecord(findList(shopper, context.req.param('id')), shopper, hasPrices));
  });
  app.put('/user_lists/:id', async (context) => {
    const shopper = requireRegistered(context);
    const list = findList(shopper, context.req.param('id'));
    const { name, items, require_pricing } = await parseJsonBody(context, changeBody);
    // Checked before anything is assigned, so a rejected name leaves the list and its lines
    // untouched.
    if (name) checkName(shopper, name, list);
    Object.assign(list, { name: name ?? list.name, lines: mergeLines(list.lines, items) });
    return context.json(toRecord(list, shopper, require_pricing));
  });
  app.delete('/user_lists/:id', (context) => {
    const lists = listsOf(requireRegistered(context));
    // `findList` throws for an unknown id before `splice` runs. Otherwise `indexOf` would give -1,
    // and the last list would be removed.
    lists.splice(lists.indexOf(findList(context.var.shopper, context.req.param('id'))), 1);
    return context.json({});
  });
};
