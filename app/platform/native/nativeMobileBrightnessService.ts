import { isMobileApp } from '../../shell/platformChecks';
import { shell } from '../device/shell';

const FULL = 1;

/** Sets the screen to full brightness while a loyalty card is shown, so that it can be scanned. Phone app only. */
export class NativeMobileBrightnessService {
  /** Level to restore, from 0 to 1. */
  private savedBrightness: number | undefined;
  private brightnessPaused = false;
  /** Checked after each async call: the card may be closed already. */
  private isEnabled = false;

  constructor() {
    if (!isMobileApp()) return;
    document.addEventListener('pause', () => void this.pauseFullBrightnessMode());
    document.addEventListener('resume', () => void this.resumeFullBrightnessMode());
  }

  async enableFullBrightnessMode() {
    this.isEnabled = true;
    await this.backupCurrentBrightness();
    // Without the previous level the brightness could not be restored.
    if (this.savedBrightness === undefined) return;
    if (this.isEnabled && !this.brightnessPaused) await this.setBrightnessToMax();
  }

  async resetBrightnessMode() {
    this.isEnabled = false;
    if (this.savedBrightness === undefined) return;
    await this.setBrightness(this.savedBrightness);
    if (this.isEnabled) return;
    this.savedBrightness = undefined;
    this.brightnessPaused = false;
  }

  /** For a dialog on top of the card, or while the app is in the background. */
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

  private async backupCurrentBrightness() {
    const level = await new Promise<number | undefined>((resolve) => {
      const { brightness } = shell.cordova?.plugins ?? {};
      if (brightness) brightness.getBrightness(resolve, () => resolve(undefined));
      else resolve(undefined);
    });
    if (this.isEnabled) this.savedBrightness ??= level;
  }

  private setBrightnessToMax() {
    return this.setBrightness(FULL);
  }

  /** Never rejects. */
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
