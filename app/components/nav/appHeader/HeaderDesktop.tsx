/*
 * Lays out the desktop header in two parts: the site's own header or the default top row, and
 * below it a block that can stick to the top of the window. The sticky state flows from
 * `useSticky` to the middle row, which adds a logo while the block is stuck. The department row is
 * left out in `inEComLightMode`.
 */
import { observer } from 'mobx-react-lite';
import { useSticky } from '../../../shared/hooks/useSticky';
import { useServices } from '../../../shell/services';
import { ModifyOrderBanner } from '../../checkout/modify/ModifyOrderBanner';
import { HeaderHtml } from '../../content/site/HeaderHtml';
import { useCmsHeaderSync } from '../../content/site/useCmsHeaderSync';
import { HeaderContextSelector } from '../../context/buttons/HeaderContextSelector';
import { SearchBar } from '../../search/headerBar/SearchBar';
import { CartOverlay } from '../buttons/CartOverlay';
import { NavCartCheckoutButton } from '../buttons/NavCartCheckoutButton';
import { CategoriesMenu } from '../departments/CategoriesMenu';
import { isSiteHeaderShown } from '../frame/isSiteHeaderShown';
import { getCurrentState } from '../frame/pages';
import { StickyLogo } from '../frame/StickyLogo';
import { TopRow } from '../frame/TopRow';
import { AssociatedStoreTabs } from './AssociatedStoreTabs';
import { useBottomRowColors, useMiddleRowColors } from './headerColors';

/**
 * Compared as whole names, so a child state of one of these would still get the cart button.
 */
const STATES_WITHOUT_CART = ['main.checkout.cartV2', 'main.inStoreList.review'];

export const HeaderDesktop = observer(function HeaderDesktop() {
  const services = useServices();
  // Runs even if the default top row is shown, because a hook can't be called conditionally.
  const siteHeader = useCmsHeaderSync();
  // The result is spread onto the block below, and its `className` also decides whether the logo
  // appears.
  const sticky = useSticky({ minWidth: 1024, bodyClass: 'nav-sticky-react' });
  const bottomRowColors = useBottomRowColors();
  return (
    <div className="nav-desktop">
      {isSiteHeaderShown(services) ? <HeaderHtml html={siteHeader} /> : <TopRow hasShortIds />}
      <div {...sticky} className="nav-sticky-block">
        <ModifyOrderBanner />
        <MiddleRowDesktop showLogo={sticky.className === 'sticky'} />
        <AssociatedStoreTabs />
        {!services.eComLightService.inEComLightMode && (
          <div className="app-header-departments" style={bottomRowColors}>
            <CategoriesMenu />
          </div>
        )}
      </div>
    </div>
  );
});

/**
 * The logo's container stays in the row when it is empty. `|| undefined` drops `data-shown`
 * altogether, as React would write `false` out as the text "false", which a plain attribute
 * selector still matches.
 */
const MiddleRowDesktop = observer(function MiddleRowDesktop({ showLogo = false }: { showLogo?: boolean }) {
  const services = useServices();
  const state = getCurrentState(services);
  return (
    <div className="nav-middle-row app-header-middle" style={useMiddleRowColors()}>
      <div className="app-header-logo" data-shown={showLogo || undefined}>
        {showLogo && <StickyLogo hasSite={services.config.dotComModule.enable} />}
      </div>
      <HeaderContextSelector />
      <SearchBar size="regular" />
      <CartOverlay>{!STATES_WITHOUT_CART.includes(state) && <NavCartCheckoutButton />}</CartOverlay>
    </div>
  );
});
