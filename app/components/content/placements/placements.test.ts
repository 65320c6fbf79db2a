/*
 * Tests how promoted products are merged into a list, which alternative text a placement gets, and
 * what a click on a placement opens and logs. The first two are pure functions, tested with tables
 * of input and output. The click test replaces everything that could navigate or open a window,
 * and collects the calls in one array to compare them row by row.
 */
import { expect, test, vi } from 'vitest';
import type { Placement, PlacementTarget } from '../../../shared/records/placement';
import type { StoreProduct } from '../../../shared/records/product';
import { startServices } from '../../../testing';
import { contentAlt } from './contentAlt';
import { getPlacementUrl } from './PlacementLink';
import { mergePlacements } from './placementLists';

/**
 * Any `item_type` other than "product" makes `mergePlacements` return the placement separately.
 */
const imagePlacement = { id: 1, name: 'Picture', item_type: 'none' };
const promoted = (name: string, position?: number) =>
  ({ id: 2, name, item_type: 'product', product: { name, position } as StoreProduct }) satisfies Placement;

// In the first row, "front" has no position and starts the list: front A B C. The others follow in
// ascending order: "first" goes to index 0 and "third" to index 2, which gives first front third A
// B C. With equal positions, the later product is inserted at the same index and pushes the
// earlier one back.
test.each<[string, Placement[], string]>([
  [
    'inserts products at their positions, or first without a position',
    [promoted('third', 3), promoted('front'), promoted('first', 1)],
    'first front third A B C',
  ],
  ['inserts products with equal positions in reverse order', [promoted('one', 2), promoted('two', 2)], 'A two one B C'],
  [
    'moves products with a position out of range to the nearest end',
    [promoted('low', 0), promoted('high', 99)],
    'low A B C high',
  ],
  ['returns image placements separately', [imagePlacement], 'A B C'],
  ['returns the list unchanged without placements', [], 'A B C'],
])('`mergePlacements` %s', (_, placements, expected) => {
  const merged = mergePlacements(placements, ['A', 'B', 'C']);
  expect(merged.items.map((item) => (typeof item === 'string' ? item : item.name)).join(' ')).toBe(expected);
  // Compares by identity, so the image placement must be returned as it was passed.
  expect(merged.placements).toEqual(placements.filter((placement) => placement === imagePlacement));
});

// In the third row the type selects the collection, which has no description. The text then falls
// back to the placement's name, not to the product's description.
test.each<[PlacementTarget | undefined, string]>([
  [{ type: 'product', product: { id: 421, description: 'Celebration Cake' } }, 'Celebration Cake'],
  [{ type: 'collection', collection: { id: 2, description: 'Greens and grains' } }, 'Greens and grains'],
  [{ type: 'collection', collection: { id: 2 }, product: { id: 421, description: 'Celebration Cake' } }, 'One'],
  [undefined, 'One'],
])('`contentAlt` for the target %o is "%s"', (target, text) => {
  expect(contentAlt({ id: 1, name: 'One', target })).toBe(text);
});

test('`handleImagePlacementClick` opens the target and logs the click', () => {
  const { services } = startServices();
  const { analytics, canvas, collectionModal, placementsService, videoModalService } = services;
  const videoUrl = 'https://films.example/1';
  const externalUrl = 'https://outside.example/';
  // `getPlacementUrl` returns this URL unchanged, but the click handler must open nothing.
  const scriptUrl = 'javascript://outside.example/%0aalert(1)';
  // Each replaced function adds what it was asked to open. Emptying the array after each row shows
  // that a click opens one thing at most.
  const opened: unknown[] = [];
  vi.spyOn(services.getHistory(), 'push').mockImplementation((url) => void opened.push(url));
  vi.spyOn(collectionModal, 'open').mockImplementation((endpoint) => void opened.push(endpoint));
  // Makes the test independent of the configured video sites.
  vi.spyOn(videoModalService, 'isVideoURL').mockImplementation((url) => url === videoUrl);
  vi.spyOn(videoModalService, 'open').mockImplementation((url) => void opened.push(`video ${url}`));
  vi.spyOn(window, 'open').mockImplementation((url) => {
    opened.push(`window ${url}`);
    return null;
  });
  const interaction = vi.spyOn(canvas, 'logInteraction');
  const event = vi.spyOn(analytics, 'logSegmentEvent');

  // `link` is the address that a real link would get, `expected` what the click handler opens.
  // They differ for collections: the link contains the encoded id "a%2Fb", while the dialog
  // receives the raw id as a separate part. A video opens in the dialog here even with `new_tab`.
  const targets: [target: PlacementTarget | undefined, link: string | undefined, expected: unknown][] = [
    [{ type: 'url', url: '/shop/flyer?a=1', product: { id: 1 } }, '/shop/flyer?a=1', '/shop/flyer?a=1'],
    [{ type: 'product', product: { id: 421 } }, '/product/421', '/product/421'],
    [{ type: 'offer', offer: { id: 502 } }, '/offers/502', '/offers/502'],
    [{ type: 'collection', collection: { id: 'a/b' } }, '/shop/collections/a%2Fb', ['collections', 'a/b']],
    [{ type: 'url', url: videoUrl, openIn: 'new_tab' }, videoUrl, `video ${videoUrl}`],
    [{ type: 'url', url: externalUrl, openIn: 'new_tab' }, externalUrl, `window ${externalUrl}`],
    [{ type: 'url', url: scriptUrl, openIn: 'new_tab' }, scriptUrl, undefined],
    [undefined, undefined, undefined],
  ];
  for (const [position, [target, link, expected]] of targets.entries()) {
    // Position 0 becomes a null id, the other rows use their position as the id.
    const placement = { id: position || null, name: 'One', target };
    expect(getPlacementUrl(placement)).toBe(link);
    placementsService.handleImagePlacementClick(placement, 'search', position);
    expect(opened.splice(0)).toEqual(expected === undefined ? [] : [expected]);
  }
  // Every click is logged as an interaction, even without a target or with a rejected URL, because
  // logging comes before the target is examined.
  expect(interaction).toHaveBeenCalledTimes(targets.length);
  // The first placement has no id, so its click is not sent.
  expect(event.mock.calls.map(([name, fields]) => [name, fields?.position])).toEqual(
    [1, 2, 3, 4, 5, 6, 7].map((position) => ['store.click_promoted_placement', position]),
  );
});
