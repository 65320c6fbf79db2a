import { ShopperError } from '../../../platform/http/apiFailure';
import { wait } from '../../../shared/util/wait';
import type { Services } from '../../../shell/services';
import { texts } from './texts';

declare global {
  interface Window {
    /** Settings for the fingerprint script, which adds `getBlackbox`. */
    IGLOO?: { getBlackbox?: () => { finished?: boolean; blackbox?: string } };
  }
}

const SETTINGS = {
  enable_rip: true,
  enable_flash: false,
  install_flash: false,
  loader: { version: 'general5', fp_static: false },
};

/** In milliseconds. */
const POLL_INTERVAL = 500;
const MAX_POLLS = 11;

let isRequested = false;

/** Starts to load the fingerprint script. Call early, because the fingerprint takes some time. */
export function loadFingerprint({ config, utilService }: Services) {
  const { fingerprintSrc } = config.userReviews;
  if (!fingerprintSrc || isRequested) return;
  isRequested = true;
  window.IGLOO ??= SETTINGS as Window['IGLOO'];
  utilService.loadScript(fingerprintSrc).catch(() => {
    isRequested = false;
  });
}

/** Resolves to `undefined` if no script is configured. Rejects if the fingerprint is not ready in time. */
export async function getDeviceFingerprint(services: Services) {
  if (!services.config.userReviews.fingerprintSrc) return undefined;
  loadFingerprint(services);
  for (let tries = 0; tries < MAX_POLLS; tries++) {
    const found = window.IGLOO?.getBlackbox?.();
    if (found?.finished) return found.blackbox;
    await wait(POLL_INTERVAL);
  }
  throw new ShopperError(texts.userReviews.fingerprintMissing);
}
