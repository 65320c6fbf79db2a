/*
 * Keeps a grocery list per shopper and serves it over HTTP. The handlers change the lines and the
 * time of the list, and the answer is built anew by pricing these lines in the shopper's catalog
 * and applying the offers. Prices aren't stored, so the same list can cost something else with
 * another catalog. A login moves the lines of a guest into the shopper's list.
 */
import dayjs from 'dayjs';
import * as v from 'valibot';
import type { CartItem, InStoreList } from '../../app/shared/records/cart';
import { addQuantities, lineSchema, mergeLines } from '../lines';
import { getShopperCatalog } from '../products/requestContext';
import { toDecimal } from '../products/storeCatalog';
import { memoizeByOwner, nextId, parseJsonBody, type RouteModule, type Shopper, type World } from '../world';
import { compareBody, compareLines } from './compare';
import { calculateDiscounts } from './discounts';
import { type CartLine, priceLines, toCartItem } from './pricing';

/**
 * Handlers modify this object in place, so the id stays the same while lines and modified change.
 */
const listOf = memoizeByOwner((_: Shopper) => ({ id: nextId(), lines: [] as CartLine[], modified: dayjs() }));

/** Includes free text items. */
function toInStoreList(shopper: Shopper, world: World): InStoreList {
  const { id, lines, modified } = listOf(shopper);
  const catalog = getShopperCatalog(shopper, world);
  const pricedLines = priceLines(lines, catalog, shopper);
  const { cents, points, progress } = calculateDiscounts(pricedLines, shopper, catalog.byId, []);
  const total = pricedLines.reduce((sum, line) => sum + line.cents, 0);
  // Goes through the stored lines instead of the priced ones to keep their order and the free text
  // items. Products that the store doesn't sell are missing from the answer but stay in the list.
  const items = lines.flatMap((line): CartItem[] => {
    const { pseudo_product, quantity, checked } = line;
    const pricedLine = pricedLines.find((one) => one.line === line);
    if (pricedLine) return [toCartItem(pricedLine, shopper, world, id)];
    if (!pseudo_product) return [];
    return [
      {
        id: line.id,
        item_type: 'pseudo_product',
        pseudo_product,
        quantity,
        checked: checked ?? false,
        product_config: null,
        cart_type: 'grocery',
        subtotal: '0.00',
        unit_price: '0.00',
      },
    ];
  });
  // Awards one point per full dollar after discounts: 2350 cents less 200 give 21 points, plus
  // those from offers. The item count is the number of entries, not of pieces.
  return {
    id: String(id),
    href: '/user_lists/default',
    name: 'default',
    ids: { grocery: id },
    items,
    item_count: items.length,
    modified: modified.format('YYYY-MM-DDTHH:mm:ss.SSSZ'),
    pre_discount_product_total: toDecimal(total),
    product_total: toDecimal(total - cents),
    discount_total: toDecimal(cents),
    offer_total: toDecimal(cents),
    offer_progress: progress,
    points: { awarded: Math.floor((total - cents) / 100) + points },
  };
}

export const inStoreList: RouteModule = (app, world) => {
  world.onLogin.push((guest, shopper) => {
    const [list, guestList] = [listOf(shopper), listOf(guest)];
    if (guest.user.status !== 'trial' || !guestList.lines.length) return;
    Object.assign(list, {
      lines: mergeLines(list.lines, addQuantities(list.lines, guestList.lines)),
      modified: dayjs(),
    });
    // Emptied, so that another login from the same guest doesn't add the lines twice.
    guestList.lines = [];
  });
  app.get('/user_lists/default', (context) => context.json(toInStoreList(context.var.shopper, world)));
  app.put('/user_lists/default', async (context) => {
    const { shopper } = context.var;
    const { items } = await parseJsonBody(context, v.looseObject({ items: v.optional(v.array(lineSchema), []) }));
    const list = listOf(shopper);
    // The list has only a grocery cart, so the type is set whatever the request says.
    list.lines = mergeLines(list.lines, items).map((line) => ({ ...line, cart_type: 'grocery' }));
    list.modified = dayjs();
    return context.json(toInStoreList(shopper, world));
  });
  app.delete('/user_lists/default', (context) => {
    Object.assign(listOf(context.var.shopper), { lines: [], modified: dayjs() });
    return context.json(toInStoreList(context.var.shopper, world));
  });
  app.post('/user_lists/default/compare/:change', async (context) => {
    const { shopper } = context.var;
    const body = await parseJsonBody(context, compareBody);
    return context.json(compareLines(listOf(shopper).lines, context.req.param('change'), body, shopper, world));
  });
};
