/*
 * Serves price alerts and item comments from memory, separately for each shopper. Alerts live in
 * the shopper's activity, in a map keyed by product id, while comments live in a memoized array
 * that is edited in place. Reading routes use the shopper of the request; changing routes get
 * theirs from requireRegistered.
 */
import * as v from 'valibot';
import type { PriceAlert } from '../app/shared/records/priceAlert';
import { HOME_STORE } from './data/stores';
import { findProduct } from './orders/orderLines';
import { activityOf } from './products/personalize';
import {
  memoizeByOwner,
  nextId,
  notFound,
  parseJsonBody,
  type RouteModule,
  requireRegistered,
  type Shopper,
} from './world';

interface ItemComment {
  id: number;
  comment: string;
  allow_sub: boolean;
  product: number;
}

/**
 * PUT and DELETE modify this array directly, so their changes last only because later calls return
 * the same array for a shopper.
 */
const commentsOf = memoizeByOwner(({ seed }: Shopper): ItemComment[] =>
  seed?.hasHistory
    ? [
        { id: 1, comment: 'Ripe ones, please', allow_sub: false, product: 112 },
        { id: 2, comment: 'Sliced thin', allow_sub: true, product: 301 },
      ]
    : [],
);

/** Price alerts, and notes to the pickers. */
export const reminders: RouteModule = (app, world) => {
  const productFor = (shopper: Shopper, id: number) => findProduct(world, shopper.user.store?.id ?? HOME_STORE, id);

  // A second alert for the same product replaces the first and gets a new id, so the old id is no
  // longer found. The product is looked up once, for the store selected at that moment.
  const addAlert = (shopper: Shopper, product: number): PriceAlert => {
    const alert = { id: nextId(), store_product: productFor(shopper, product) };
    activityOf(shopper).alerts.set(product, alert);
    return alert;
  };
  // Runs once, when the routes are registered, for the shoppers that exist by then.
  for (const shopper of world.shoppers.values())
    if (shopper.seed?.hasHistory) for (const id of [229, 1026]) addAlert(shopper, id);

  app.get('/price_alerts', (context) => {
    const items = [...activityOf(context.var.shopper).alerts.values()];
    return context.json({ items, item_count: items.length });
  });
  app.get('/price_alerts/:id', (context) => {
    const alerts = [...activityOf(context.var.shopper).alerts.values()];
    const alert = alerts.find(({ id }) => String(id) === context.req.param('id'));
    if (!alert) throw notFound('Price alert');
    return context.json(alert);
  });
  app.post('/price_alerts', async (context) => {
    const { product_id } = await parseJsonBody(context, v.object({ product_id: v.number() }));
    return context.json(addAlert(requireRegistered(context), product_id));
  });
  app.delete('/price_alerts/:id', (context) => {
    const { alerts } = activityOf(requireRegistered(context));
    // The URL holds the alert's id but the map is keyed by product: for an entry of product 229
    // with alert id 7, the path ends in 7 and found[0] is 229.
    const found = [...alerts].find(([, { id }]) => String(id) === context.req.param('id'));
    if (!found) throw notFound('Price alert');
    alerts.delete(found[0]);
    return context.json({});
  });

  const findCommentIndex = (shopper: Shopper, wanted: string) => {
    const index = commentsOf(shopper).findIndex(({ id }) => String(id) === wanted);
    // Without this check, the -1 for an unknown id would make the splice in DELETE remove the last
    // comment.
    if (index < 0) throw notFound('Comment');
    return index;
  };
  app.get('/item_comments', (context) => {
    const { shopper } = context.var;
    // Replaces the stored product id, such as 112, with the product itself, looked up on each
    // request for the shopper's current store. The rest pattern makes a copy, so the stored
    // comment keeps its id.
    const items = commentsOf(shopper).map(({ product, ...comment }) => ({
      ...comment,
      store_product: productFor(shopper, product),
    }));
    return context.json({ items, item_count: items.length });
  });
  app.put('/item_comments/:id', async (context) => {
    const shopper = requireRegistered(context);
    const changes = await parseJsonBody(context, v.object({ comment: v.string(), allow_sub: v.boolean() }));
    return context.json(
      Object.assign(commentsOf(shopper)[findCommentIndex(shopper, context.req.param('id'))] ?? {}, changes),
    );
  });
  app.delete('/item_comments/:id', (context) => {
    const shopper = requireRegistered(context);
    commentsOf(shopper).splice(findCommentIndex(shopper, context.req.param('id')), 1);
    return context.json({});
  });
};
