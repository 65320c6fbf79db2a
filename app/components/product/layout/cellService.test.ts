/*
 * Tests how `CellService` packs cells into rows and how it handles invalid spans. The service gets
 * a stub that only says whether the device is a phone.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import type { Services } from '../../../shell/services';
import { CellService } from './cellService';

const serviceFor = (isMobile = false) => new CellService({ mobileService: { isMobile } } as Services);

/**
 * An undefined span leaves out the version for that device, whereas 0 keeps a version with an
 * invalid span.
 */
const media = (desktop?: number, mobile?: number) => {
  const part = (span?: number) => (span === undefined ? undefined : { span, image_url: '', alt_text: '' });
  return { promoted_media: { desktop: part(desktop), mobile: part(mobile) } };
};

// In the second case, 3 is taken first and 2 doesn't fit beside it. The 2 replaces it, the other 2
// fills the row, and 3 and 1 form the next.
test.each<[columns: number, spans: number[], rows: number[][]]>([
  [
    3,
    [1, 2, 2, 1],
    [
      [1, 2],
      [2, 1],
    ],
  ],
  [
    4,
    [3, 2, 2, 1],
    [
      [2, 2],
      [3, 1],
    ],
  ],
  [4, [2, 3, 1, 1, 2], [[3, 1], [2, 2], [1]]],
  [2, [1, 1, 1], [[1, 1], [1]]],
  [0, [1], []],
])('`group` fills rows of %i columns with spans %j', (columns, spans, rows) => {
  const packed = serviceFor().group(
    spans.map((span) => media(span)),
    columns,
  );
  expect(packed.map((row) => row.map(({ workingSpan }) => workingSpan))).toEqual(rows);
});

test('`group` uses the spans for phones on a phone', () => {
  // The desktop span 3 is too wide for a phone and counts as 1.
  const [row] = serviceFor(true).group([media(3), media(2), {}, media(3, 1)], 5);
  expect(row?.map(({ workingSpan }) => workingSpan)).toEqual([1, 2, 1, 1]);
});

test.each([
  ['wider than a row', 5, "Error: The Item's width exceeds the maximum width allowed by the window"],
  ['without a width', 0, 'Error: Item does not have property "span"'],
])('`sort` logs an error and returns the original list for a cell %s', (_, span, message) => {
  const log = vi.spyOn(console, 'error').mockReturnValue();
  onTestFinished(() => log.mockRestore());
  const items = [media(1), media(span), {}];
  // `toBe` requires the same array, not an equal copy.
  expect(serviceFor().sort(items, 4)).toBe(items);
  expect(log).toHaveBeenCalledWith(message);
});
