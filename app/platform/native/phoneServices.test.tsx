/*
 * Tests the phone services on a simulated phone: brightness, rating prompt, system version check
 * and barcode scanner. The first three are called directly, while the scanner tests run with the
 * router, because their result is the page the shopper ends up on. The last test renders the shop,
 * as it needs the scanner page's button.
 */
import { fireEvent, screen } from '@testing-library/react';
import { reaction } from 'mobx';
import { expect, onTestFinished, test, vi } from 'vitest';
import { simulatePhone } from '../../../sandbox/phoneApp/testPhone';
import { openShop, startServices } from '../../testing';
import { shell } from '../device/shell';
import { NativeMobileBrightnessService } from './nativeMobileBrightnessService';
import { requiresOSUpdate } from './osUpdate';
import { RatingPrompt } from './ratingPrompt';

test('the brightness is at its maximum while a card is shown, and restored afterwards', async () => {
  const { phone } = simulatePhone();
  const card = new NativeMobileBrightnessService();
  // Each step starts from the state the previous one left. Enabling twice must not replace the
  // saved 0.5 with the 1 that the phone then reports. Pausing before a card is shown, and resuming
  // after the reset, change nothing.
  const steps: [step: () => Promise<void>, expected: number][] = [
    [() => card.pauseFullBrightnessMode(), 0.5],
    [() => card.enableFullBrightnessMode(), 1],
    [() => card.enableFullBrightnessMode(), 1],
    [() => card.pauseFullBrightnessMode(), 0.5],
    [() => card.resumeFullBrightnessMode(), 1],
    [() => card.resetBrightnessMode(), 0.5],
    [() => card.resumeFullBrightnessMode(), 0.5],
  ];
  for (const [step, expected] of steps) {
    await step();
    expect(phone.brightness).toBe(expected);
  }
  // The card is closed before the plug-in responds.
  const opening = card.enableFullBrightnessMode();
  // Clears `isEnabled` before the level is known, so `enableFullBrightnessMode` stops without
  // touching the screen.
  await card.resetBrightnessMode();
  await opening;
  expect(phone.brightness).toBe(0.5);
});

test('the rating prompt is shown at most once in three days', () => {
  // Leaves timers and promises real, as only the date matters to the reminder.
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  simulatePhone({ pluginFaults: { rating: 'fails' } });
  const { services } = startServices('/', { phone: true });
  const prompt = services.get(RatingPrompt);
  const plugin = shell.Capacitor?.Plugins?.AppRatePlugin ?? {};
  const ask = vi.spyOn(plugin, 'promptForRating');
  const after = (days: number) => {
    vi.setSystemTime(Date.now() + days * 86_400_000);
    prompt.promptAppReview();
    return ask.mock.calls.length;
  };
  // The calls happen at 0, 0, 2.9 and 3.1 days in total. The first one stores a reminder even
  // though the plug-in fails, and only the last comes after it has expired.
  expect([after(0), after(0), after(2.9), after(0.2)]).toEqual([1, 1, 1, 2]);
});

/**
 * Writes the version as iOS does, with underscores: "12_4".
 */
const iPhone = (version: string) => `Mozilla/5.0 (iPhone; CPU iPhone OS ${version} like Mac OS X) Mobile/15E148`;

test.each([
  ['an older iPhone', iPhone('12_4'), { iOS: { beforeVersion: 13 } }, true],
  ['a newer iPhone', iPhone('13_0'), { iOS: { beforeVersion: 13 } }, false],
  ['an iPhone without version', 'iPhone', { iOS: { beforeVersion: 13 } }, false],
  ['an Android phone', 'Android 9 Mobile', { iOS: { beforeVersion: 13 } }, false],
  ['an older iPhone without minimum version', iPhone('12_4'), {}, false],
])('`requiresOSUpdate` in the phone app on %s', (_, userAgent, rule, expected) => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // The phone is not simulated yet, so even the older iPhone gets `false` here.
  expect(requiresOSUpdate(rule, userAgent)).toBe(false);
  simulatePhone();
  expect(requiresOSUpdate(rule, userAgent)).toBe(expected);
});

// An empty code stands for a cancelled scan. A title marks the row in which the scanner fails, and
// is the dialog title expected then.
test.each([
  ['opens the page of a known product', '0000004000175', undefined, '/product/175'],
  ['opens the "not found" page for an unknown code', '123', undefined, '/scan-not-found'],
  ['returns to the home page when cancelled', '', undefined, '/'],
  ['shows an error without camera permission', '1', 'Access Required', '/'],
])('the barcode scanner %s', async (_, code, title, expected) => {
  simulatePhone({ pluginFaults: title ? { scanner: 'fails' } : {} }, code);
  const { services } = startServices('/', { phone: true });
  // The home page has to be open first, since it is the page expected beneath the scanner.
  await expect.poll(() => services.router.globals.current.name).toBe('main.home');
  // Resolves at once, as if the shopper had dismissed the dialog; otherwise the scan would wait
  // for it.
  const open = vi.spyOn(services.errorModalService, 'open').mockResolvedValue(undefined as never);
  const visited: string[] = [];
  reaction(
    () => services.getHistory().location,
    ({ url }) => void visited.push(url),
  );
  await services.router.stateService.go('main.scanBarcode');
  // Also `true` after a cancelled or failed scan: `false` is kept for a failed request.
  expect(await services.barcodeScanner.search()).toBe(true);
  await expect.poll(() => visited.at(-1)).toMatch(expected);
  // The title is the fourth argument of `open`. Rows without one expect no dialog at all.
  expect(open.mock.calls.map((call) => call[3])).toEqual(title ? [title] : []);
  // The scanner page is not in the history.
  expect(history.state.from ?? '/').toBe('/');
});

test('the scanner page offers to try again after a failed request', async () => {
  simulatePhone();
  const { sandbox } = openShop('/#/scan-barcode', { phone: true });
  // This is the request that `findScannedProduct` sends, so the scan itself succeeds and only the
  // lookup fails.
  sandbox.fail('POST /storeproduct_scans', 400);
  // Hidden behind the error dialog.
  fireEvent.click(await screen.findByRole('button', { name: 'Try Again', hidden: true }));
  // Appears only if the second attempt scans and looks up the product again.
  await screen.findByRole('heading', { name: 'Cherry Tomatoes', hidden: true });
});
