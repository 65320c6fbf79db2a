/*
 * Checks with a fake clock, which starts at zero, how notices about added products merge, push
 * each other out and expire.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import type { StoreProduct } from '../../../shared/records/product';
import type { Services } from '../../../shell/services';
import { CartOverlayService } from './cartOverlayService';

test('`CartOverlayService` merges notices of one product, keeps the latest three and removes each after three seconds', () => {
  vi.useFakeTimers({ now: 0 });
  onTestFinished(() => void vi.useRealTimers());
  const overlay = new CartOverlayService({} as Services);
  const add = (...ids: number[]) => {
    for (const id of ids) overlay.addOverlayItem({ product: { id } as StoreProduct, quantity: 0.1 });
  };
  const shown = () => overlay.items.map(({ id, quantity }) => `${quantity} x ${id}`);
  // Without rounding, the three additions of 0.1 would show 0.30000000000000004.
  add(1, 2, 1, 1);
  expect(shown()).toEqual(['0.3 x 1', '0.1 x 2']);
  vi.advanceTimersByTime(2000);
  // Product 1 drops out as the oldest of four. Product 2 keeps its place, with a new object that
  // expires at five seconds.
  add(3, 4, 2);
  expect(shown()).toEqual(['0.2 x 2', '0.1 x 3', '0.1 x 4']);
  // The timers due at three seconds have fired by now, but each removes only its own object, so
  // the renewed notice of product 2 stays.
  vi.advanceTimersByTime(2000);
  expect(shown()).toHaveLength(3);
  vi.advanceTimersByTime(1000);
  expect(shown()).toEqual([]);
});
