import { isNativeShellRuntime } from '../../shell/platformChecks';
import type { Services } from '../../shell/services';
import { AppRatePlugin } from '../device/plugins';
import { deviceReady, shell } from '../device/shell';

const KEY = 'rateapp';
const DAY = 86_400_000;
/** The buttons are counted from 1. */
const LATER_BUTTON = 2;

interface Memory {
  remindagain: string | null;
  rated: null;
}

/** Asks for a rating where the shop thinks the moment good, unless it has just done so. */
export class RatingPrompt {
  constructor(private readonly services: Services) {}

  async start() {
    await deviceReady();
    const { androidPackageName, appleAppId, customLocale, enabled, ...settings } = this.services.config.mobileAppRate;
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
    const next = legacyStorage.getItem<Memory>(KEY)?.remindagain;
    if (!enabled || (next && new Date(next).getTime() > Date.now())) return;
    if (isNativeShellRuntime()) {
      this.remindLater();
      AppRatePlugin.promptForRating().catch(() => {});
    } else shell.AppRate?.promptForRating(callRateDialogImmediately);
  }

  private remindLater() {
    const { config, legacyStorage } = this.services;
    const next = new Date(Date.now() + config.mobileAppRate.remindAgain * DAY);
    legacyStorage.setItem(KEY, { remindagain: next.toISOString(), rated: null } satisfies Memory);
  }
}
