/*
 * Renders the page footer from one of two sources. With both `enable` and `enableHeaderFooterSync`
 * set, `CmsFooter` fetches HTML and shows it through `SiteMarkup`; otherwise `PlatformFooter` gets
 * links built from the configuration. The choice rests on the configuration alone, so a failed
 * request doesn't switch to `PlatformFooter`.
 */
import { observer } from 'mobx-react-lite';
import { EventType } from '../../platform/comm/eventType';
import { useFetched } from '../../shared/hooks/useFetched';
import { useServices } from '../../shell/services';
import { SiteMarkup } from '../content/site/SiteMarkup';
import { getPrimaryLinks, getSecondaryLinks } from './footerLinks';
import { PlatformFooter } from './PlatformFooter';

/** The footer for `react.enableFooter`. */
export const AppFooter = observer(function AppFooter() {
  const services = useServices();
  const { config, sideCartService } = services;
  const { dotComModule, oneCart } = config;
  // Conditions that don't hold leave a falsy entry, which `filter(Boolean)` drops: with just
  // `oneCart` enabled, the result is `footer one-cart`.
  const classNames = [
    'footer',
    oneCart.enabled && 'one-cart',
    sideCartService.shouldShowSidecart() && 'sidecart-padding',
  ];
  return (
    <footer className={classNames.filter(Boolean).join(' ')}>
      {dotComModule.enable && dotComModule.enableHeaderFooterSync ? (
        <CmsFooter />
      ) : (
        <PlatformFooter
          primary={getPrimaryLinks(services, (index) => `footer-primary-custom-${index}`)}
          secondary={getSecondaryLinks(services).map((link) => ({ ...link, id: `footerSecondaryLink-${link.text}` }))}
        />
      )}
    </footer>
  );
});

/** Footer of the retailer's web site. Stays empty after a failed request. */
const CmsFooter = observer(function CmsFooter() {
  const { config, headerFooterSyncService, kovraCommService } = useServices();
  const { value: html } = useFetched(config.dotComModule.footerSyncUrl, () => headerFooterSyncService.fetchFooter());
  // Also covers the time before the response; the surrounding `footer` element is rendered
  // regardless.
  if (!html) return null;
  const notifyHost = () => kovraCommService.send({ eventType: EventType.FOOTERLOADED, payload: { root: html } });
  return <SiteMarkup html={html} onLoaded={notifyHost} />;
});
