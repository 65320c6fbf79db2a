import type { ReactNode } from 'react';
import { loadOnce } from '../../shell/lazyLoading';
import { isMobileApp } from '../../shell/platformChecks';
import type { Services } from '../../shell/services';
import { getLocalStorage } from '../storage/legacyStorage';

/** The chunk for the phone app. Browsers don't load it. */
export const loadPhoneApp = loadOnce(() => import('./phoneApp'));

export function startPhoneApp(services: Services) {
  if (isMobileApp()) loadPhoneApp().then((code) => code.startPhoneApp(services), console.error);
}

/** Resolves to the page that replaces the storefront if the operating system is too old, else to a falsy value. */
export async function loadOsUpdatePage({ configConstants }: Services): Promise<ReactNode> {
  const { iOS } = configConstants.forceMobileAppOSUpdateOverlay;
  // With the `DEBUG` key the page can be tested in a browser.
  if (!iOS || !(isMobileApp() || getLocalStorage()?.getItem('DEBUG'))) return undefined;
  const code = await loadPhoneApp().catch(console.error);
  return code?.osUpdatePage(configConstants);
}

export class RateApp {
  constructor(private readonly services: Services) {}

  async promptAppReview() {
    if (isMobileApp()) this.services.get((await loadPhoneApp()).RatingPrompt).promptAppReview();
  }
}
