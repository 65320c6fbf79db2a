/*
 * Sets up the rating plug-in and decides when the shopper may be asked again. `start` passes the
 * configuration to the `AppRate` plug-in, and `promptAppReview` shows the prompt unless a stored
 * reminder lies in the future. In the native shell each prompt stores a reminder; with `AppRate`
 * only the "Later" button does.
 */
import { isNativeShellRuntime } from '../../shell/platformChecks';
import type { Services } from '../../shell/services';
import { AppRatePlugin } from '../device/plugins';
import { deviceReady, shell } from '../device/shell';

const KEY = 'rateapp';
const DAY = 86_400_000;
/** Index of the "Later" button, counted from 1. */
const LATER_BUTTON = 2;

interface StoredReminder {
  /**
   * ISO date before which no prompt is shown, or null for no limit.
   */
  remindagain: string | null;
  rated: null;
}

/** Asks for an app store rating, unless that was postponed less than `remindAgain` days ago. */
export class RatingPrompt {
  constructor(private readonly services: Services) {}

  async start() {
    await deviceReady();
    const { androidPackageName, appleAppId, customLocale, enabled, ...settings } = this.services.config.mobileAppRate;
    // Checked after `deviceReady`, since plug-ins may be missing before it.
    if (!shell.AppRate || !enabled) return;
    const { displayAppName, inAppReview, promptAgainForEachNewVersion, simpleMode, usesUntilPrompt } = settings;
    shell.AppRate.preferences = {
      displayAppName,
      usesUntilPrompt,
      promptAgainForEachNewVersion,
      inAppReview,
      simpleMode,
      storeAppURL: { ios: appleAppId, android: `market://details?id=${androidPackageName}` },
      customLocale,
      callbacks: { onButtonClicked: (button: number) => void (button === LATER_BUTTON && this.remindLater()) },
    };
  }

  promptAppReview() {
    const { config, legacyStorage } = this.services;
    const { callRateDialogImmediately, enabled } = config.mobileAppRate;
    // Without a stored date the prompt is allowed, as it is once the date has been reached.
    const next = legacyStorage.getItem<StoredReminder>(KEY)?.remindagain;
    if (!enabled || (next && new Date(next).getTime() > Date.now())) return;
    if (isNativeShellRuntime()) {
      // Stored before the plug-in answers, so a failed prompt also counts and isn't repeated on
      // the next call.
      this.remindLater();
      AppRatePlugin.promptForRating().catch(() => {});
    } else shell.AppRate?.promptForRating(callRateDialogImmediately);
  }

  private remindLater() {
    const { config, legacyStorage } = this.services;
    // With a `remindAgain` of 3 this is 259,200,000 ms from now. The setting must be a number, or
    // `toISOString` throws.
    const next = new Date(Date.now() + config.mobileAppRate.remindAgain * DAY);
    legacyStorage.setItem(KEY, { remindagain: next.toISOString(), rated: null } satisfies StoredReminder);
  }
}
