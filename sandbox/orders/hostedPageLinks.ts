/*
 * Answers the storefront's requests for the addresses of hosted pages. For the checkout and the
 * order pages, the reply pairs a location containing the shopper's user id with a token, under
 * which the session map of the world keeps the shopper and the destination.
 */
import * as v from 'valibot';
import type { CartType } from '../../app/shared/records/cart';
import { getCartType } from '../products/requestContext';
import { parseJsonBody, type RouteModule, requireRegistered, type Shopper } from '../world';
import { createHostedSession } from './hostedSessions';
import { findOrder } from './orderRecords';

/** URLs and tokens for the hosted checkout and the hosted order pages. */
export const hostedPageLinks: RouteModule = (app, world) => {
  const createLink = (page: string, shopper: Shopper, destination: string, cart?: CartType) => ({
    location: `${world.outsideUrl}/hosted/${page}/${shopper.user.id}`,
    auth_token: createHostedSession(world, { shopper, destination, cart }),
  });

  app.get('/trellisco/checkout/app_bundle', (context) =>
    context.json({ assetPaths: [`${world.outsideUrl}/pages.css`] }),
  );
  app.get('/trellisco/signout-info', (context) => context.json({ location: `${world.outsideUrl}/hosted/sign-out` }));
  app.post('/trellisco/checkout', (context) =>
    context.json(createLink('checkout', requireRegistered(context), '/checkout', getCartType(context))),
  );
  app.post('/trellisco/:kind{orders|certified_delivery}/:id', async (context) => {
    const shopper = requireRegistered(context);
    await parseJsonBody(context, v.object({ queryString: v.string(), orderReference: v.optional(v.string()) }));
    // Looks the order up before a session is created, so an id outside the shopper's own orders
    // throws notFound and leaves no session behind. Both kinds lead to the `orders` page.
    const { id } = findOrder(world, shopper, context.req.param('id'));
    return context.json(createLink('orders', shopper, `/orders/${id}`));
  });
};
