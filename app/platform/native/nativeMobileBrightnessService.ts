/** Turns the phone app's screen up while a card shows, so that tills can scan it. A browser can't. */
export class NativeMobileBrightnessService {
  enableFullBrightnessMode() {}
  resetBrightnessMode() {}
  /** While something else lies over the card. */
  pauseFullBrightnessMode() {}
  resumeFullBrightnessMode() {}
}
