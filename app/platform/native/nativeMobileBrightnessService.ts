import { isMobileApp } from '../../shell/platformChecks';
import { shell } from '../device/shell';

const FULL = 1;

/** Turns the phone app's screen up while a card shows, so that tills can scan it. A browser can't. */
export class NativeMobileBrightnessService {
  /** The shopper's own level, while the screen is or was brighter. */
  private savedBrightness: number | undefined;
  private brightnessPaused = false;
  /** The phone may answer when the card has long gone. */
  private isWanted = false;

  constructor() {
    if (!isMobileApp()) return;
    document.addEventListener('pause', () => void this.pauseFullBrightnessMode());
    document.addEventListener('resume', () => void this.resumeFullBrightnessMode());
  }

  async enableFullBrightnessMode() {
    this.isWanted = true;
    await this.backupCurrentBrightness();
    // Nobody could turn it down again.
    if (this.savedBrightness === undefined) return;
    if (this.isWanted && !this.brightnessPaused) await this.setBrightnessToMax();
  }

  async resetBrightnessMode() {
    this.isWanted = false;
    if (this.savedBrightness === undefined) return;
    await this.setBrightness(this.savedBrightness);
    if (this.isWanted) return;
    this.savedBrightness = undefined;
    this.brightnessPaused = false;
  }

  /** While something else lies over the card, or the shopper is in another app. */
  async pauseFullBrightnessMode() {
    if (this.savedBrightness === undefined) return;
    this.brightnessPaused = true;
    await this.setBrightness(this.savedBrightness);
  }

  async resumeFullBrightnessMode() {
    if (!this.brightnessPaused) return;
    this.brightnessPaused = false;
    await this.setBrightnessToMax();
  }

  async backupCurrentBrightness() {
    const level = await new Promise<number | undefined>((resolve) => {
      const { brightness } = shell.cordova?.plugins ?? {};
      if (brightness) brightness.getBrightness(resolve, () => resolve(undefined));
      else resolve(undefined);
    });
    if (this.isWanted) this.savedBrightness ??= level;
  }

  setBrightnessToMax() {
    return this.setBrightness(FULL);
  }

  /** A phone that refuses stays as it is. */
  setBrightness(level: number) {
    return new Promise<void>((resolve) => {
      const { brightness } = shell.cordova?.plugins ?? {};
      if (brightness)
        brightness.setBrightness(
          level,
          () => resolve(),
          () => resolve(),
        );
      else resolve();
    });
  }
}
