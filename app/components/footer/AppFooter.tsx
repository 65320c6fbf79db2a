import { observer } from 'mobx-react-lite';
import { EventType } from '../../platform/comm/eventType';
import { useSideCartVisibility, useUserState } from '../../shared/hooks/shopState';
import { useFetched } from '../../shared/hooks/useFetched';
import { hasPage } from '../../shell/page';
import { useServices } from '../../shell/services';
import { texts } from '../../shell/texts';
import { SiteMarkup } from '../content/site/SiteMarkup';
import { buildFooterPrimaryLinks, buildFooterSecondaryLinks, fetchCmsFooter, isFooterSyncEnabled } from './footerLinks';
import { PlatformFooter } from './PlatformFooter';

/** The footer for `react.enableFooter`. */
export const AppFooter = observer(function AppFooter() {
  const services = useServices();
  const { config, eComLightService } = services;
  const { isLoggedIn } = useUserState();
  const { isSideCartVisible } = useSideCartVisibility();
  const classNames = ['footer', config.oneCart.enabled && 'one-cart', isSideCartVisible && 'sidecart-padding'];
  return (
    <footer className={classNames.filter(Boolean).join(' ')}>
      {isFooterSyncEnabled(config.dotComModule) ? (
        <CmsFooter url={config.dotComModule.footerSyncUrl} />
      ) : (
        <PlatformFooter
          primary={buildFooterPrimaryLinks({
            inEComLightMode: eComLightService.inEComLightMode,
            isLoggedIn,
            customPrimaryLinks: config.customFooterPrimaryLinks,
            lang: texts,
            disableFooterLinksConfig: config.disableFooterLinks,
          }).filter(({ href }) => href && hasPage(services, href))}
          secondary={buildFooterSecondaryLinks(config.footerSecondaryLinks)}
        />
      )}
    </footer>
  );
});

/** Stays empty without a URL or after a failed request. */
const CmsFooter = observer(function CmsFooter({ url }: { url: string }) {
  const services = useServices();
  const { value: html } = useFetched(url, async () => url && fetchCmsFooter(services, url));
  if (!html) return null;
  const notifyHost = () =>
    services.kovraCommService.send({ eventType: EventType.FOOTERLOADED, payload: { root: html } });
  return <SiteMarkup html={html} onLoaded={notifyHost} />;
});
