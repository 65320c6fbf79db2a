/*
 * Renders the footer wherever `AppFooter` isn't responsible for it. `useFetched` supplies the
 * synced HTML or a failure, and the failure switches the output to `PlatformFooter` with links
 * from `footerLinks`. While the request runs, the `footer` element stays empty, so the
 * storefront's own links don't flash up first.
 */
import { observer } from 'mobx-react-lite';
import { useFetched } from '../../shared/hooks/useFetched';
import { useServices } from '../../shell/services';
import { SiteMarkup } from '../content/site/SiteMarkup';
import { getPrimaryLinks, getSecondaryLinks } from './footerLinks';
import { PlatformFooter } from './PlatformFooter';

/** Page footer: synced from the retailer's web site if enabled and available, else the storefront's own. */
export const Footer = observer(function Footer() {
  const services = useServices();
  const { config, getHistory, headerFooterSyncService, rootScope, utilService } = services;
  const { enableHeaderFooterSync } = config.dotComModule;
  // Excludes the condition under which `AppFooter` is shown, so that a page doesn't get both
  // footers.
  const isShown = !config.react.enableFooter && !rootScope.isReactDemo();
  const isSynced = isShown && enableHeaderFooterSync;
  // The hook has to run even for a hidden footer, which then resolves to an empty string without a
  // request.
  const { value: dotComFooter, failure: footerSyncError } = useFetched(String(isSynced), async () =>
    isSynced ? headerFooterSyncService.fetchFooter() : '',
  );

  // Subscribes to the location, so that the footer renders after each navigation.
  void getHistory().location;
  // Has to come after the hooks, because React needs the same hooks in the same order in each
  // render.
  if (!isShown || utilService.isFixedLayout()) return null;
  return (
    <footer className={config.oneCart.enabled ? 'footer one-cart' : 'footer'}>
      {enableHeaderFooterSync && !footerSyncError ? (
        dotComFooter && (
          <SiteMarkup html={dotComFooter} onLoaded={(element) => headerFooterSyncService.afterFooterLoaded(element)} />
        )
      ) : (
        <PlatformFooter primary={getPrimaryLinks(services)} secondary={getSecondaryLinks(services)} />
      )}
    </footer>
  );
});
