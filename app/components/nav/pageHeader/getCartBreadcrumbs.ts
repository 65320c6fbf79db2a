/*
 * Turns the breadcrumb configuration for the current shopping mode into labels and links.
 */
import type { Services } from '../../../shell/services';
import type { Breadcrumb } from './PageHeader';

/** Returns the configured breadcrumbs of the cart and list pages. */
export function getCartBreadcrumbs({ auth, config, lang }: Services): Breadcrumb[] {
  const mode = auth.getCurrentShoppingMode() ?? 'default';
  const byMode: Record<string, { langKey: string; state?: string }[] | undefined> = config.cartReview.navigation;
  const { params } = config.eComLight.homeRedirect ?? {};
  // Unconfigured modes use the default list, or none. Linked catering crumbs get a copy of the
  // home redirect's parameters.
  return (byMode[mode] ?? byMode.default ?? []).map(({ langKey, state }) => ({
    label: String(lang.getValue(langKey) ?? langKey),
    state,
    params: mode === 'catering' && state ? { ...params } : {},
  }));
}
