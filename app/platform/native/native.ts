import type { ReactNode } from 'react';
import { once } from '../../shell/later';
import { isMobileApp } from '../../shell/platformChecks';
import type { Services } from '../../shell/services';
import { pageStorage } from '../storage/legacyStorage';

/** What only the phone app needs. A browser never fetches it. */
export const phoneApp = once(() => import('./phoneApp'));

export function startPhoneApp(services: Services) {
  if (isMobileApp()) phoneApp().then((code) => code.startPhoneApp(services), console.error);
}

/** Opens the shop, unless the phone's system is too old for the app: then a page says so in its place. */
export function openUpToDate({ configConstants }: Services, show: (page: ReactNode) => void, openShop: () => void) {
  const { iOS } = configConstants.forceMobileAppOSUpdateOverlay;
  // Testers may ask for that page in a browser.
  if (!iOS || !(isMobileApp() || pageStorage()?.getItem('DEBUG'))) return openShop();
  phoneApp()
    .then((code) => code.updatePage(configConstants), console.error)
    .then((page) => (page ? show(page) : openShop()));
}

/** Asks shoppers of the phone app for a rating, and then not for some days. */
export class RateApp {
  constructor(private readonly services: Services) {}

  async promptAppReview() {
    if (isMobileApp()) this.services.get((await phoneApp()).RatingPrompt).promptAppReview();
  }
}
