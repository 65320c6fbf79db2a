/*
 * Renders one logo image inside either a plain link to the retailer's site or a router link to the
 * shop's home page, with the same id, class and analytics for both.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { getImageUrl } from '../../../shared/images/assets';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { texts } from './texts';

/** Logo for the sticky row, while the top row is scrolled out of view. */
export const StickyLogo = observer(function StickyLogo({ hasSite = true }: { hasSite?: boolean }) {
  const { config } = useServices();
  const { click } = useAnalyticsProps();
  const { enableSlidingHeaderLogoRedirect, url } = config.dotComModule;
  const link = {
    id: 'nav-main-home-menu',
    className: 'nav-sticky-logo',
    children: <img src={getImageUrl(config.stickyNavLogoPath)} alt={texts.clientName} />,
    ...click('nav logo', 'click'),
  };
  // All three must be truthy: with the redirect enabled but an empty url, the logo still leads to
  // main.home.
  const linksToSite = hasSite && enableSlidingHeaderLogoRedirect && url;
  return linksToSite ? <a {...link} href={url} /> : <StateLink {...link} to="main.home" />;
});
