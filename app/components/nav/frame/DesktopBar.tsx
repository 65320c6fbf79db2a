import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { useSticky } from '../../../shared/hooks/useSticky';
import { StateLink } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { ModifyOrderBanner } from '../../checkout/ModifyOrderBanner';
import { CartOverlay } from '../cartButtons/CartOverlay';
import { DesktopSelector } from '../context/DesktopSelector';
import { CategoriesMenu } from '../menu/CategoriesMenu';
import { NavCart } from '../menu/NavCart';
import { KovraSearchNav } from '../searchBox/KovraSearchNav';
import { HeaderBanners } from './HeaderBanners';
import type { NavState } from './navState';
import { currentState } from './pages';
import { SiteHeader } from './SiteHeader';
import { TopRow } from './TopRow';
import './DesktopBar.css';
import { texts } from './texts';

const WITHOUT_CART = ['main.checkout.cart', 'main.checkout.cartV2', 'main.inStoreList.review'];

/** The navigation of desktop computers. Search, cart and departments stay in sight on wide windows. */
export const DesktopBar = observer(function DesktopBar({ nav }: { nav: NavState }) {
  const services = useServices();
  const { auth, lang, sessionToken, utilService } = services;
  const sticky = useSticky({ minWidth: 1250, bodyClass: 'nav-sticky' });
  const isStuck = sticky.className === 'sticky';
  const state = currentState(services);
  const customerName = auth.user?.first_name;
  if (utilService.isFixedLayout()) return null;
  return (
    <header className="nav-desktop">
      <HeaderBanners nav={nav} />
      {nav.hasSiteHeader ? <SiteHeader nav={nav} /> : <TopRow nav={nav} />}
      {sessionToken.isPrivateMode() && customerName && (
        <p className="nav-private-mode">{lang.templateAsString(texts.privateModeMessage, { customerName })}</p>
      )}
      <div {...sticky} className="nav-sticky-block">
        <ModifyOrderBanner />
        <div className="nav-middle-row" data-stuck={isStuck || undefined}>
          {isStuck && <StickyLogo />}
          <DesktopSelector />
          <KovraSearchNav searchTerm={nav.searchTerm} />
          <CartOverlay>{!WITHOUT_CART.includes(state) && <NavCart />}</CartOverlay>
        </div>
        {!nav.inEComLightMode && <CategoriesMenu />}
      </div>
    </header>
  );
});

function StickyLogo() {
  const { config, utilService } = useServices();
  const { click } = useAnalyticsProps();
  const { enableSlidingHeaderLogoRedirect, url } = config.dotComModule;
  const link = {
    id: 'nav-main-home-menu',
    className: 'nav-sticky-logo',
    children: <img src={utilService.loadAssetImage(config.stickyNavLogoPath)} alt={texts.clientName} />,
    ...click('nav logo', 'click'),
  };
  return enableSlidingHeaderLogoRedirect ? <a {...link} href={url} /> : <StateLink {...link} to="main.home" />;
}
