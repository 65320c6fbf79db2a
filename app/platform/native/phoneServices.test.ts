/*
 * Tests the brightness service, the rating prompt and the system version check against a simulated
 * phone, without rendering a page. The phone starts with a brightness of 0.5, which the first test
 * expects back whenever no card is shown.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { holdPhone } from '../../../sandbox/phoneApp/testPhone';
import { openServices } from '../../testing';
import { shell } from '../device/shell';
import { NativeMobileBrightnessService } from './nativeMobileBrightnessService';
import { requiresOSUpdate } from './osUpdate';
import { RatingPrompt } from './ratingPrompt';

test('the screen is bright while a card shows, and the shopper’s own again after it', async () => {
  const { phone } = holdPhone();
  const card = new NativeMobileBrightnessService();
  // The steps build on each other. The first pause does nothing, as no level is saved yet. The
  // second enabling reads 1 from the phone but must keep the saved 0.5, or the later reset would
  // leave the screen bright. The last resume does nothing, because the reset ended the pause.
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
  // The card has gone before the phone answers.
  const opening = card.enableFullBrightnessMode();
  // Runs while the level is still being read, so `isEnabled` is already false when it arrives and
  // nothing is saved or set.
  await card.resetBrightnessMode();
  await opening;
  expect(phone.brightness).toBe(0.5);
});

test('a rating is asked for once, then not for three days', () => {
  // Only `Date` is faked, so real timers keep running.
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  // A refused prompt counts as well, since the reminder is stored before the plug-in is called.
  holdPhone({ trouble: { rating: 'refuses' } });
  const { services } = openServices('/', { phone: true });
  const prompt = services.get(RatingPrompt);
  const plugin = shell.Capacitor?.Plugins?.AppRatePlugin ?? {};
  const ask = vi.spyOn(plugin, 'promptForRating');
  const after = (days: number) => {
    vi.setSystemTime(Date.now() + days * 86_400_000);
    prompt.promptAppReview();
    return ask.mock.calls.length;
  };
  // The days add up: the clock stands at 0, 0, 2.9 and 3.1 days, and only the first and last calls
  // get past the reminder.
  expect([after(0), after(0), after(2.9), after(0.2)]).toEqual([1, 1, 1, 2]);
});

const iPhone = (version: string) => `Mozilla/5.0 (iPhone; CPU iPhone OS ${version} like Mac OS X) Mobile/15E148`;

test.each([
  ['an older iPhone', iPhone('12_4'), { iOS: { beforeVersion: 13 } }, true],
  ['a newer iPhone', iPhone('13_0'), { iOS: { beforeVersion: 13 } }, false],
  ['an iPhone that doesn’t say its system', 'iPhone', { iOS: { beforeVersion: 13 } }, false],
  ['an Android phone', 'Android 9 Mobile', { iOS: { beforeVersion: 13 } }, false],
  ['a shop without a rule', iPhone('12_4'), {}, false],
])('%s has to be updated for the app: %s', (_, userAgent, rule, expected) => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // Without a phone no row requires an update, so a `true` below comes from the phone app check
  // and the rule together.
  expect(requiresOSUpdate(rule, userAgent)).toBe(false);
  holdPhone();
  expect(requiresOSUpdate(rule, userAgent)).toBe(expected);
});
