/*
 * Checks the shared helpers for URLs, image addresses and deep comparison by calling them
 * directly, with small stubs in place of the services.
 */
import { expect, test, vi } from 'vitest';
import type { Services } from '../../shell/services';
import { deepEqual, safeParseUrl } from './functions';
import { createImageTransform } from './imageTransform';

test('`safeParseUrl` reports an invalid URL and returns an empty object', () => {
  const errorReporting = { captureMessage() {}, captureException: vi.fn() };
  expect(safeParseUrl('https://shop.example/a', { errorReporting }).pathname).toBe('/a');
  // A path without a host can't be parsed alone, so this call accounts for the single report
  // expected below.
  expect(safeParseUrl('/a', { errorReporting }).pathname).toBeUndefined();
  expect(errorReporting.captureException).toHaveBeenCalledOnce();
});

test('`createImageTransform` uses the image service once it is enabled, and keeps using it', () => {
  // Ends up as `dpr_2` in the expected address.
  vi.stubGlobal('devicePixelRatio', 2);
  const config = {
    imageTransformEnabled: false,
    imageTransform: { id: 'kovra', plugin: 'cloudinary' },
    outsideHosts: { images: 'https://images.example' },
  };
  // Created while the service is disabled. The test then changes the same config object, so the
  // transform must read the setting when called, not just here.
  const transform = createImageTransform({ config } as unknown as Services);
  const picture = 'https://shop.example/apple.png';
  expect(transform(picture)).toBe(picture);
  config.imageTransformEnabled = true;
  const expected = `https://images.example/kovra/image/fetch/q_auto:eco,f_auto,dpr_2,w_300/${picture}`;
  expect(transform(picture, { width: 300 })).toBe(expected);
  config.imageTransformEnabled = false;
  expect(transform(picture, { width: 300 })).toBe(expected);
});

test('`deepEqual` compares maps, arrays and objects by content', () => {
  const ages = (...names: string[]) => new Map(names.map((name) => [name, name.length]));
  // The maps hold the same entries, Ann 3 and Bo 2, in opposite order, which must not matter.
  expect(deepEqual({ a: [ages('Ann', 'Bo')] }, { a: [ages('Bo', 'Ann')] })).toBe(true);
  expect(deepEqual([1, { a: 1 }], [1, { a: 2 }])).toBe(false);
  // A key with an undefined value still counts as a key.
  expect(deepEqual({ a: undefined }, {})).toBe(false);
});
