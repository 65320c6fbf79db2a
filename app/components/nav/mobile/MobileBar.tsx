/*
 * Renders the phone header from one MobileBarState, which the hook supplies and the bars, the
 * search and the backdrop share. The state decides between the site's own header, the bar with a
 * title and the default bar, and whether the search below is shown. Buttons only call methods of
 * the state or of the menu service; the observer components then render again.
 */
import { observer } from 'mobx-react-lite';
import type { MouseEvent } from 'react';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { ModifyOrderBanner } from '../../checkout/modify/ModifyOrderBanner';
import { CartOverlay } from '../buttons/CartOverlay';
import { MenuButton, MobileHeaderHomeButton } from '../buttons/menuButtons';
import { NavCart } from '../buttons/NavCart';
import { PhoneSelector } from '../context/PhoneSelector';
import { HeaderBanners } from '../frame/HeaderBanners';
import { isSiteHeaderShown } from '../frame/isSiteHeaderShown';
import { NavSearch } from '../frame/NavSearch';
import type { NavState } from '../frame/navState';
import { SiteHeader } from '../frame/SiteHeader';
import { LoyaltyButton } from './LoyaltyButton';
import type { MobileBarState } from './mobileBarState';
import { SearchToggle } from './SearchToggle';
import { useMobileBar } from './useMobileBar';
import './MobileBar.css';
import { texts } from './texts';

/**
 * Adds the event to the shared interface, so that the broadcast below is type-checked. The empty
 * tuple means that it carries no arguments.
 */
declare module '../../../shell/rootScope' {
  interface Broadcasts {
    /** The header was tapped. Open menus of other features close. */
    MOBILE_HEADER_CLICKED: [];
  }
}

/**
 * The default header on phones: a sticky bar with the search below, which is hidden while the page is scrolled down.
 */
export const MobileBar = observer(function MobileBar({ nav }: { nav: NavState }) {
  const services = useServices();
  const { rootScope, utilService } = services;
  const { bar, header } = useMobileBar<HTMLElement>();
  // This return must stay below the hooks, since React needs the same hooks in the same order on
  // each render.
  if (utilService.isFixedLayout()) return null;
  // The capture phase runs before the handlers of the buttons, so the broadcast also goes out when
  // one of them stops the event, as the back button does. The backdrop exists only during a
  // search, so there `focusSearch` ends it.
  return (
    <header
      ref={header}
      className="mobile-nav"
      data-searching={bar.searching || undefined}
      onClickCapture={() => rootScope.broadcast('MOBILE_HEADER_CLICKED')}
    >
      <HeaderBanners nav={nav} />
      <ModifyOrderBanner />
      {isSiteHeaderShown(services) ? (
        <SiteHeader nav={nav} />
      ) : (
        <div className="mobile-nav-bar">{bar.showAltNavBar ? <AltBar bar={bar} /> : <DefaultBar bar={bar} />}</div>
      )}
      {bar.showSearchBar && (
        <div id="mobile-search-bar" className="mobile-search-bar" data-hidden={bar.hideSearch || undefined}>
          <NavSearch
            isSearching={bar.searching}
            focusSearchBar={bar.focusSearchBar}
            setSearchingTo={(isSearching) => bar.setSearchingTo(isSearching)}
          />
        </div>
      )}
      {bar.searching && <div className="mobile-nav-backdrop" aria-hidden="true" onClick={() => bar.focusSearch()} />}
    </header>
  );
});

/**
 * The loyalty button and the search toggle take turns: once scrolling hides the search, the first
 * goes and the second appears.
 */
const DefaultBar = observer(function DefaultBar({ bar }: { bar: MobileBarState }) {
  const { config, mobileNavService } = useServices();
  return (
    <>
      <MenuButton onClick={() => mobileNavService.showSlideOutMenu()} />
      {config.enableMobileHeaderHomeButton && <MobileHeaderHomeButton />}
      <PhoneSelector />
      {!config.disableLoyaltyLinks && !bar.hideSearch && <LoyaltyButton bar={bar} />}
      {bar.hideSearch && <SearchToggle bar={bar} />}
      <CartOverlay>
        <NavCart />
      </CartOverlay>
    </>
  );
});

/** For checkout pages and the in-store list. */
const AltBar = observer(function AltBar({ bar }: { bar: MobileBarState }) {
  const { config, mobileNavService } = useServices();
  // The menu button takes the place of the back button. Without it, the confirmation page has
  // neither, but still gets its close button.
  const { enableMobileMenuButtonPostCheckout: hasMenu } = config;

  function goBack(event: MouseEvent) {
    event.preventDefault();
    event.stopPropagation();
    bar.goBack();
  }

  // The search toggle shows on the cart and list pages, on the confirmation page once the search
  // is hidden, and on other checkout pages only if `enableSearchInCartReview` is set.
  return (
    <>
      {hasMenu && <MenuButton onClick={() => mobileNavService.showSlideOutMenu()} />}
      {!hasMenu && !bar.inCheckoutConfirmationPage && (
        <Button variant="plain" round iconBefore="icon-back" aria-label={texts.aria.goBackPrevious} onClick={goBack} />
      )}
      {config.enableMobileHeaderHomeButton && <MobileHeaderHomeButton />}
      <b className="mobile-nav-title">{bar.title}</b>
      <LoyaltyButton bar={bar} />
      {((!bar.inCheckoutOrList && bar.hideSearch) || bar.inListOrCartPage || config.enableSearchInCartReview) && (
        <SearchToggle bar={bar} />
      )}
      {bar.inCheckoutConfirmationPage && (
        <ButtonLink variant="plain" round iconBefore="icon-close" to="main.shop.categories" aria-label={texts.close} />
      )}
    </>
  );
});
