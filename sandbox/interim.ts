/*
 * Serves a fixed list of sixty products and a cart for each shopper.
 */
import { type Area, kept } from './world';

const cartOf = kept((): { items: object[] } => ({ items: [] }));

/** Answers for the first screens, until the goods and the cart stand. */
export const interim: Area = (app) => {
  // Prices rise by 25 cents per id: number 6 costs 2.5.
  const products = Array.from({ length: 60 }, (_, id) => ({
    id,
    name: `Apples <b>No. ${id}</b>`,
    base_price: 1 + id / 4,
  }));
  app.get('/store_products', (context) => context.json({ items: products, item_count: products.length }));
  app.get('/cart', (context) => context.json(cartOf(context.var.shopper)));
  app.put('/cart', async (context) => {
    // Merges at the top level only: a new `items` replaces the whole list, and fields not sent
    // stay.
    Object.assign(cartOf(context.var.shopper), await context.req.json());
    return context.json(cartOf(context.var.shopper));
  });
};
