/*
 * Turns the configured breadcrumbs for the current shopping mode into labelled entries.
 */
import type { RawParams } from '@uirouter/react';
import type { Services } from '../../../shell/services';

interface ReviewBreadcrumb {
  langKey: string;
  label: string;
  state?: string;
  params: RawParams;
}

/** Breadcrumbs of the cart and list review pages. */
export class NavService {
  constructor(private readonly services: Services) {}

  getCartListReviewItems(): ReviewBreadcrumb[] {
    const { auth, config, lang } = this.services;
    // A mode without its own list uses the default list, and without that the result is empty.
    const mode = auth.getCurrentShoppingMode() ?? 'default';
    const byMode: Record<string, { langKey: string; state?: string }[] | undefined> = config.cartReview.navigation;
    const { params } = config.eComLight.homeRedirect ?? {};
    // Only catering entries with a state get the redirect's params, as a copy. A missing
    // translation shows the key itself.
    return (byMode[mode] ?? byMode.default ?? []).map((entry) => ({
      ...entry,
      params: mode === 'catering' && entry.state ? { ...params } : {},
      label: String(lang.getValue(entry.langKey) ?? entry.langKey),
    }));
  }
}
