import { expect, test, vi } from 'vitest';
import type { Placement, PlacementTarget } from '../../../shared/records/placement';
import type { StoreProduct } from '../../../shared/records/product';
import { startServices } from '../../../testing';
import { contentAlt } from './contentAlt';
import { getPlacementUrl } from './PlacementLink';
import { mergePlacements } from './placementLists';

const picture = { id: 1, name: 'Picture', item_type: 'none' };
const promoted = (name: string, position?: number) =>
  ({ id: 2, name, item_type: 'product', product: { name, position } as StoreProduct }) satisfies Placement;

test.each<[string, Placement[], string]>([
  [
    'products in their places, the others in front',
    [promoted('third', 3), promoted('front'), promoted('first', 1)],
    'first front third A B C',
  ],
  ['equal places in their order', [promoted('one', 2), promoted('two', 2)], 'A two one B C'],
  ['a place below the first or past the end', [promoted('low', 0), promoted('high', 99)], 'low A B C high'],
  ['pictures beside the list', [picture], 'A B C'],
  ['nothing', [], 'A B C'],
])('placements are merged into a list: %s', (_, placements, expected) => {
  const merged = mergePlacements(placements, ['A', 'B', 'C']);
  expect(merged.items.map((item) => (typeof item === 'string' ? item : item.name)).join(' ')).toBe(expected);
  expect(merged.placements).toEqual(placements.filter((placement) => placement === picture));
});

test.each<[PlacementTarget | undefined, string]>([
  [{ type: 'product', product: { id: 421, description: 'Celebration Cake' } }, 'Celebration Cake'],
  [{ type: 'collection', collection: { id: 2, description: 'Greens and grains' } }, 'Greens and grains'],
  [{ type: 'collection', collection: { id: 2 }, product: { id: 421, description: 'Celebration Cake' } }, 'One'],
  [undefined, 'One'],
])('a picture without a text of its own that leads to %o is described as %s', (target, text) => {
  expect(contentAlt({ id: 1, name: 'One', target })).toBe(text);
});

test('a press leads to the target, and is told', () => {
  const { services } = startServices();
  const { analytics, canvas, collectionModal, placementsService, videoModalService } = services;
  const film = 'https://films.example/1';
  const outside = 'https://outside.example/';
  const script = 'javascript://outside.example/%0aalert(1)';
  const went: unknown[] = [];
  vi.spyOn(services.getHistory(), 'push').mockImplementation((address) => void went.push(address));
  vi.spyOn(collectionModal, 'open').mockImplementation((endpoint) => void went.push(endpoint));
  vi.spyOn(videoModalService, 'isVideoURL').mockImplementation((url) => url === film);
  vi.spyOn(videoModalService, 'open').mockImplementation((url) => void went.push(`film ${url}`));
  vi.spyOn(window, 'open').mockImplementation((url) => {
    went.push(`window ${url}`);
    return null;
  });
  const interaction = vi.spyOn(canvas, 'logInteraction');
  const event = vi.spyOn(analytics, 'logSegmentEvent');

  const targets: [target: PlacementTarget | undefined, link: string | undefined, pressed: unknown][] = [
    [{ type: 'url', url: '/shop/flyer?a=1', product: { id: 1 } }, '/shop/flyer?a=1', '/shop/flyer?a=1'],
    [{ type: 'product', product: { id: 421 } }, '/product/421', '/product/421'],
    [{ type: 'offer', offer: { id: 502 } }, '/offers/502', '/offers/502'],
    [{ type: 'collection', collection: { id: 'a/b' } }, '/shop/collections/a%2Fb', ['collections', 'a/b']],
    [{ type: 'url', url: film, openIn: 'new_tab' }, film, `film ${film}`],
    [{ type: 'url', url: outside, openIn: 'new_tab' }, outside, `window ${outside}`],
    [{ type: 'url', url: script, openIn: 'new_tab' }, script, undefined],
    [undefined, undefined, undefined],
  ];
  for (const [position, [target, link, pressed]] of targets.entries()) {
    const placement = { id: position || null, name: 'One', target };
    expect(getPlacementUrl(placement)).toBe(link);
    placementsService.handleImagePlacementClick(placement, 'search', position);
    expect(went.splice(0)).toEqual(pressed === undefined ? [] : [pressed]);
  }
  expect(interaction).toHaveBeenCalledTimes(targets.length);
  // The first one has no id.
  expect(event.mock.calls.map(([name, fields]) => [name, fields?.position])).toEqual(
    [1, 2, 3, 4, 5, 6, 7].map((position) => ['store.click_promoted_placement', position]),
  );
});
