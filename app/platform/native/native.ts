import type { ReactNode } from 'react';
import { once } from '../../shell/later';
import { isMobileApp } from '../../shell/platformChecks';
import type { Services } from '../../shell/services';
import { getLocalStorage } from '../storage/legacyStorage';

/** What only the phone app needs. A browser never fetches it. */
export const phoneApp = once(() => import('./phoneApp'));

export function startPhoneApp(services: Services) {
  if (isMobileApp()) phoneApp().then((code) => code.startPhoneApp(services), console.error);
}

/** What shows in place of the shop, if the phone's system is too old for the app. */
export async function updateNotice({ configConstants }: Services): Promise<ReactNode> {
  const { iOS } = configConstants.forceMobileAppOSUpdateOverlay;
  // Testers may ask for that page in a browser.
  if (!iOS || !(isMobileApp() || getLocalStorage()?.getItem('DEBUG'))) return undefined;
  const code = await phoneApp().catch(console.error);
  return code?.updatePage(configConstants);
}

/** Asks shoppers of the phone app for a rating, and then not for some days. */
export class RateApp {
  constructor(private readonly services: Services) {}

  async promptAppReview() {
    if (isMobileApp()) this.services.get((await phoneApp()).RatingPrompt).promptAppReview();
  }
}
