/*
 * Turns placement seeds into responses, adds a banner and sponsored products to long product
 * lists, and records tracking calls. The slot routes go through `placementsIn` and `toPlacement`,
 * while `listPlacements` builds a different shape for product listings. Both attach links from
 * `trackingLinks`, which lead to the POST route at the end, where the calls are stored in
 * `world.outsideRequests`.
 */
import type { Placement } from '../../app/shared/records/placement';
import type { StoreProduct } from '../../app/shared/records/product';
import { videoHosts } from '../outside/videoHosts';
import { personalize } from '../products/personalize';
import { notFound, type RouteModule, type Shopper, type World } from '../world';
import { bannerUrl } from './banners';
import { type PlacementSeed, placementSeeds } from './data/placements';

/**
 * The path needs a segment, so a missing id becomes 0 there, while the data keeps the null.
 */
const trackingLinks = (id: number | null) => ({
  impression: { href: `/placements/${id ?? 0}/impression`, data: { placement_id: id, kind: 'impression' } },
  interaction: { href: `/placements/${id ?? 0}/interaction`, data: { placement_id: id, kind: 'interaction' } },
});

function toPlacement(slot: string, seed: PlacementSeed, index: number, { shopUrl, outsideUrl }: World) {
  const { id, name, headline, line, isText, target } = seed;
  const image = bannerUrl(shopUrl, slot, index);
  // Dropping empty parts first avoids a dangling dash when a seed has only a headline or only a
  // line.
  const alt_text = [headline, line].filter(Boolean).join(' – ');
  // `target` is left out entirely when the seed has none. The prefixes `outside:` and `films:` in
  // its URL stand for hosts that are known only at run time, so `outside:/a` becomes `outsideUrl`
  // followed by `/a`.
  return {
    id,
    name,
    media: isText ? { type: 'text', text: headline, alt_text: null } : { type: 'image', image, alt_text },
    ...(target && {
      target: {
        ...target,
        url: target.url?.replace('outside:', outsideUrl).replace('films:', videoHosts(outsideUrl).videos),
      },
    }),
    _links: trackingLinks(id),
  };
}

/**
 * An unknown slot gives an empty list, not an error. The index selects the banner picture, so
 * reordering the seeds of a slot changes the picture URLs.
 */
const placementsIn = (slot: string, world: World) =>
  (placementSeeds[slot] ?? []).map((seed, index) => toPlacement(slot, seed, index, world));

const MIN_LIST_LENGTH = 24;

/** Adds the tracking URLs of a sponsored product. */
function toSponsoredProduct(product: StoreProduct, position: number | undefined, { outsideUrl }: World): StoreProduct {
  const beacon = (event: string) => `${outsideUrl}/beacons/${event}?product=${product.id}`;
  return {
    ...product,
    position,
    sponsored: true,
    sponsoredBy: 'elevaate',
    metadata: {
      agreementId: 'agreement-1',
      dssId: 'dss-1',
      productId: String(product.id),
      productIdInFeed: product.ext_id ?? '',
      price: product.base_price,
    },
    onClickBeacon: beacon('click'),
    onAddToCartBeacon: beacon('add'),
    on1pxViewportBeacon: beacon('loaded'),
    onViewportBeacon: beacon('seen'),
  };
}

/**
 * Returns a banner and sponsored products for the first page of a long list. Products without a position are shown
 * first.
 */
export function listPlacements(
  products: StoreProduct[],
  { offset }: { offset: number },
  shopper: Shopper,
  world: World,
  positions: (number | undefined)[] = [3],
) {
  const [seed] = placementSeeds.list ?? [];
  // Only the first page qualifies, so any offset above zero ends here. The empty object has no
  // `placements` key at all.
  if (offset || products.length < MIN_LIST_LENGTH || !seed) return {};
  const media = { span: 1, image_url: bannerUrl(world.shopUrl, 'list', 0), alt_text: seed.headline };
  // Takes discounted products without configuration from the end of the list, at most one for each
  // position. With positions 3 and 9 and the matches A, B and C, B goes to 3 and C to 9. If there
  // are fewer matches, the last positions stay unused.
  const sponsoredProducts = products
    .filter(({ sale_price, product_config }) => sale_price && !product_config)
    .slice(-positions.length);
  // The banner comes first. Sponsored products are numbered from 70, and their tracking links must
  // carry the same number.
  const placements: Placement[] = [
    {
      id: seed.id ?? 0,
      name: seed.name,
      item_type: 'none',
      promoted_media: { desktop: media, mobile: media },
      target: seed.target,
      _links: trackingLinks(seed.id),
    },
    ...sponsoredProducts.map((product, index) => ({
      id: 70 + index,
      name: 'Sponsored product',
      item_type: 'product',
      product: toSponsoredProduct(personalize(product, shopper, world), positions[index], world),
      _links: trackingLinks(70 + index),
    })),
  ];
  // The impression id is new on each call, so two requests for the same list can be told apart.
  return {
    placements,
    adProviderMetadata: { elevaate: { pageImpressionId: crypto.randomUUID() } },
    onLoadBeacon: `${world.outsideUrl}/beacons/page`,
  };
}

export const placements: RouteModule = (app, world) => {
  app.get('/placements', (context) => {
    const items = Object.keys(placementSeeds).flatMap((slot) => placementsIn(slot, world));
    return context.json({ items, item_count: items.length });
  });
  app.get('/placements/featured_department/:id', (context) => {
    const id = Number(context.req.param('id'));
    // A parameter that isn't a number becomes NaN, which equals no id, and so ends as not found.
    const item = placementsIn('featured_department', world).find((placement) => placement.id === id);
    if (!item) throw notFound('Department');
    return context.json({ item });
  });
  app.get('/placements/:slot', (context) => {
    const items = placementsIn(context.req.param('slot'), world);
    return context.json({ items, item_count: items.length });
  });
  app.post('/placements/:id/:kind{impression|interaction}', async (context) => {
    const { id, kind } = context.req.param();
    // A missing or malformed body is recorded as null, so that the tracking call itself isn't
    // lost.
    const body: unknown = await context.req.json().catch(() => null);
    world.outsideRequests.push({ service: 'placements', path: `${id}/${kind}`, body });
    return context.json({});
  });
};
