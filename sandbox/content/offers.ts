/*
 * Serves the offers: a filtered and paged list, the departments that have offers, single offers
 * with their products, and a PUT that clips coupons or starts stamp cards. Routes with an id go
 * through `getOffer`, so an unknown offer and one that isn't offered to the shopper end in the
 * same not-found error. The list and the PUT share the state from `offerStateOf`: the PUT changes
 * the clipped set that the list filters by. Product ids are resolved in the requested catalog, and
 * ids it doesn't contain are dropped from product pages.
 */
import * as v from 'valibot';
import type { StoreProduct } from '../../app/shared/records/product';
import { readListQuery } from '../products/listing';
import { allOffers, findOffer, isOfferedTo, offerStateOf, type ResolvedOffer, toOffer } from '../products/offers';
import { getPage } from '../products/products';
import { getRequestedCatalog, type RequestContext } from '../products/requestContext';
import {
  HttpError,
  notFound,
  parseJsonBody,
  type RouteModule,
  requireRegistered,
  type Shopper,
  type World,
} from '../world';

/** Guests only see coupons. */
const isListed = (offer: ResolvedOffer, shopper: Shopper, world: World) =>
  !offer.code && (offer.type === 'coupon' || shopper.user.status !== 'trial') && isOfferedTo(offer, shopper, world);

/**
 * Uses the first category of each condition product as its department. Ids become strings, so they
 * can be compared with the `category_id` of a query. A product that is missing from the catalog or
 * has no category adds an empty string, which the list filter can't match, since it skips an empty
 * `category_id`.
 */
const departmentsOf = ({ conditionProducts }: ResolvedOffer, byId: Map<number, StoreProduct>) =>
  new Set(
    conditionProducts.flatMap((productIds) =>
      [...productIds].flatMap((id) => String(byId.get(id)?.categories?.[0]?.id ?? '')),
    ),
  );

/**
 * Both fields are optional because a request may change only one of them, and the loose object
 * accepts further fields.
 */
const changeBody = v.looseObject({
  clipped: v.optional(v.boolean()),
  offer_activated: v.optional(v.boolean()),
});

export const offers: RouteModule = (app, world) => {
  // Checks only whether the offer is available to the shopper, not `isListed`. An offer with a
  // code is therefore absent from the list but can still be opened by its id.
  const getOffer = (id: string, shopper: Shopper) => {
    const offer = findOffer(Number(id));
    if (!offer || !isOfferedTo(offer, shopper, world)) throw notFound('Offer');
    return offer;
  };

  app.get('/offers', (context) => {
    const { shopper } = context.var;
    const { byId } = getRequestedCatalog(context, world);
    const { offset, limit, tags } = readListQuery(context.req.queries());
    const { type, source, category_id } = context.req.query();
    const { clipped } = offerStateOf(shopper);
    // A missing parameter turns its condition off, and the remaining ones must all hold. Offers
    // without a source count as "internal".
    const found = allOffers.filter(
      (offer) =>
        isListed(offer, shopper, world) &&
        (!type || offer.type === type) &&
        (!source || (offer.source ?? 'internal') === source) &&
        (!category_id || departmentsOf(offer, byId).has(category_id)) &&
        (!tags.includes('clipped') || clipped.has(offer.id)) &&
        (!tags.includes('trellisco_online_coupon') || offer.source === 'trellisco'),
    );
    // Pages after filtering, while `item_count` keeps the full number. With 45 matches, offset 40
    // and limit 10, the response has 5 items and a count of 45.
    const items = found.slice(offset, offset + limit).map((offer) => toOffer(offer, shopper, byId));
    return context.json({ items, item_count: found.length });
  });
  app.get('/offers/categories', (context) => {
    const { byId, categories } = getRequestedCatalog(context, world);
    const type = context.req.query('type') ?? 'coupon';
    const departmentIds = new Set(
      allOffers.filter((offer) => offer.type === type).flatMap((offer) => [...departmentsOf(offer, byId)]),
    );
    // Filtering the catalog's categories, instead of mapping the ids, keeps the catalog order and
    // provides the names.
    const items = categories
      .filter(({ id }) => departmentIds.has(id))
      .map(({ id, name }) => ({ id, name, parent_id: null }));
    return context.json({ items, item_count: items.length });
  });

  app.get('/offers/:id', (context) =>
    context.json(
      toOffer(
        getOffer(context.req.param('id'), context.var.shopper),
        context.var.shopper,
        getRequestedCatalog(context, world).byId,
      ),
    ),
  );
  app.put('/offers/:id', async (context) => {
    const { clipped, offer_activated } = await parseJsonBody(context, changeBody);
    const shopper = requireRegistered(context);
    const offer = getOffer(context.req.param('id'), shopper);
    const offerState = offerStateOf(shopper);
    // Applies to clipping and unclipping alike, and comes before any change, so a rejected request
    // leaves the state as it was.
    if (offer.type === 'coupon' && !shopper.user.loyalty_cards?.length)
      throw new HttpError(400, 40009, 'Please add your loyalty card to proceed.');
    // A missing `clipped` counts as false and removes the coupon. Repeating a request changes
    // nothing, because the state is a set.
    if (offer.type === 'coupon') offerState.clipped[clipped ? 'add' : 'delete'](offer.id);
    // The `has` check protects the stamps already collected: activating an offer again must not
    // reset its card to zero. Sending false doesn't remove a card.
    if (offer.type === 'continuity' && offer_activated && !offerState.stampCards.has(offer.id))
      offerState.stampCards.set(offer.id, { count: 0, rewards: 0 });
    return context.json(toOffer(offer, shopper, getRequestedCatalog(context, world).byId));
  });

  const getProductPage = (
    ids: Iterable<number>,
    context: RequestContext & { req: { queries: () => Record<string, string[]> } },
  ) => {
    const { byId } = getRequestedCatalog(context, world);
    // An unknown id maps to an empty array, which `flatMap` removes, so the page is built from
    // existing products only.
    const products = [...ids].flatMap((id) => byId.get(id) ?? []);
    return getPage(products, readListQuery(context.req.queries()), context, world);
  };
  app.get('/offers/:id/condition_products', (context) =>
    context.json(
      getProductPage(
        getOffer(context.req.param('id'), context.var.shopper).conditionProducts.flatMap((productIds) => [
          ...productIds,
        ]),
        context,
      ),
    ),
  );
  app.get('/offers/:id/reward_products', (context) =>
    context.json(getProductPage(getOffer(context.req.param('id'), context.var.shopper).giftProducts ?? [], context)),
  );
  /** Products of offers with several conditions, by condition. */
  app.get('/offers/:id/v2/products', (context) => {
    const { conditionProducts, giftProducts } = getOffer(context.req.param('id'), context.var.shopper);
    // Each condition gets its own page, in the order of the conditions, and all pages use the same
    // offset and limit from the query. The rewards are one page, even without gift products.
    return context.json({
      items: [],
      cdn_products: conditionProducts.map((productIds) => getProductPage(productIds, context)),
      rwd_products: [getProductPage(giftProducts ?? [], context)],
    });
  });
};
