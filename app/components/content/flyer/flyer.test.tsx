/*
 * Covers the weekly ad from three sides: the date label, switching ads through the dialog in an
 * open shop, and the caching in `FlyerPreviewService`. The service tests create their own instance
 * and wait for `auth.ready()` before fetching. They check that the selected preview is dropped
 * when the store changes or its week begins.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import { openShop } from '../../../testing';
import { dateRangeLabel } from './dateRange';
import { FlyerPreviewService } from './flyerPreviewService';

// In the last row the overlap moves the end from Dec 30 to Jan 1, 2022. The years are compared
// after that shift, so the first one is shown.
test.each([
  ['2021-10-13', '2021-10-19', 0, 'Oct 13 - Oct 19, 2021'],
  ['2021-12-29', '2022-01-04', 0, 'Dec 29, 2021 - Jan 4, 2022'],
  ['2021-12-22', '2021-12-30', 2, 'Dec 22, 2021 - Jan 1, 2022'],
])('`dateRangeLabel` from %s to %s with %i overlap days: %s', (start_date, end_date, overlap, label) => {
  expect(dateRangeLabel({ start_date, end_date }, overlap)).toBe(label);
});

test('switches between the current weekly ad and the preview', async () => {
  const { sandbox, services } = openShop('/shop/flyer?show_first_preview=true', { shopper: { intent: 'pickup' } });
  // The page waits for the preview that the URL requests.
  sandbox.delay('GET /flyer/preview', 1500);
  // Index 0 is the current ad and 1 the first preview, as the dialog lists them in that order. The
  // trigger is found by the year that ends its date range.
  const choose = async (choice: number) => {
    await userEvent.click(await screen.findByRole('button', { name: /, \d{4}$/ }));
    await userEvent.click((await screen.findAllByRole('radio'))[choice] as HTMLElement);
    await userEvent.click(screen.getByRole('button', { name: 'Choose Weekly Ad' }));
    // The next step must not start while the old dialog's radio buttons are still there.
    await waitFor(() => expect(screen.queryByRole('radio')).toBeNull());
  };
  // Matches the heading of either ad, so the next line proves that the page did not show the
  // current ad first.
  await screen.findByRole('heading', { name: /^Weekly Ad/ });
  expect(screen.getByRole('heading', { name: 'Weekly Ad Preview' })).toBeTruthy();
  await choose(0);
  await screen.findByRole('heading', { name: 'Weekly Ad' });
  // Choosing an ad has cleared `show_first_preview` from the URL.
  expect(window.location.search).toBe('');
  await choose(1);
  await screen.findByRole('heading', { name: 'Weekly Ad Preview' });
  // Personal deals are only available for the current ad.
  expect(screen.queryByRole('link', { name: 'Top Deals For You' })).toBeNull();
  expect(services.get(FlyerPreviewService).getPreviewFlyerIndexBeingViewed()).toBe(0);
});

test('fetches the ads once per store, again after a failure, and resets the selected preview with the store', async () => {
  const { services, sandbox } = openShop('/404');
  const { auth } = services;
  const flyerPreviewService = new FlyerPreviewService(services);
  await auth.ready();
  sandbox.fail('GET /flyer/preview', 500);
  // A failure yields empty data instead of a rejection, and the next call asks again.
  expect(await flyerPreviewService.fetchFlyerData()).toEqual({ current: null, previews: [] });
  const ads = flyerPreviewService.fetchFlyerData();
  expect((await ads).previews).toHaveLength(1);
  // Compares promises, not data: the call returns the stored promise itself.
  expect(flyerPreviewService.fetchFlyerData()).toBe(ads);
  await auth.update({ store_id: 205 });
  expect((await flyerPreviewService.fetchFlyerData()).previews).toHaveLength(1);
  flyerPreviewService.setFirstAvailablePreviewToken();
  expect(flyerPreviewService.getPreviewToken()).toBeTruthy();
  await auth.update({ store_id: 312 });
  expect(flyerPreviewService.getPreviewToken()).toBeUndefined();
  // Text that is not a date gives an empty label; a date gives the same day with or without a
  // time.
  for (const [timestamp, day] of [
    ['soon', ''],
    ['2030-01-05', '5 January, 2030'],
    ['2030-01-05T10:00:00', '5 January, 2030'],
  ]) {
    flyerPreviewService.setPreviewTimestamp(timestamp);
    expect(flyerPreviewService.getPreviewTimestampDate()).toBe(day);
  }
  // Nothing was fetched for the last store, so the previews of the earlier one must not show up.
  expect(flyerPreviewService.getFlyerData().previews).toEqual([]);
});

test('updates the current ad in the next week, and resets the selected preview', async () => {
  const { services } = openShop('/404', { shopper: { intent: 'pickup' } });
  const flyers = new FlyerPreviewService(services);
  await services.auth.ready();
  const [nextWeek] = (await flyers.fetchFlyerData()).previews;
  flyers.setFirstAvailablePreviewToken();
  // Starts from the faked present, so successive calls add up: 0.01 days is about 14 minutes, then
  // 7 days more.
  const advanceDays = (days: number) => vi.setSystemTime(Date.now() + days * 86_400_000);
  // Only `Date` is faked; real timers keep running, so waiting for requests still works.
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  advanceDays(0.01);
  await flyers.fetchFlyerData();
  // After a few minutes in the same week, another fetch must leave the selection alone.
  expect(flyers.getPreviewFlyerIndexBeingViewed()).toBe(0);
  advanceDays(7);
  // A week later the former preview has become the current ad.
  expect((await flyers.fetchFlyerData()).current?.start_date).toBe(nextWeek?.start_date);
  expect(flyers.getPreviewToken()).toBeUndefined();
});
