/*
 * Chooses between two bars for small screens by `bar.showAltNavBar`. Both read the shared `bar`
 * state, which also supplies the title, the back action and the visibility of the search. The cart
 * button belongs to the normal bar alone, while the back button belongs to the alternative one.
 */
import { observer } from 'mobx-react-lite';
import type { MouseEvent } from 'react';
import { useHomeUrl } from '../../../shared/hooks/shopState';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { HeaderContextSelector } from '../../context/buttons/HeaderContextSelector';
import { CartOverlay } from '../buttons/CartOverlay';
import { HomeButton } from '../buttons/HomeButton';
import { MobileMenuButton } from '../buttons/MobileMenuButton';
import { NavCartCheckoutButton } from '../buttons/NavCartCheckoutButton';
import { LoyaltyButton } from '../mobile/LoyaltyButton';
import type { MobileBarState } from '../mobile/mobileBarState';
import { SearchToggle } from '../mobile/SearchToggle';
import { texts } from './texts';

/** The default bar, or the one with a title and a back button for checkout and list pages. */
export const PlatformHeaderMobile = observer(function PlatformHeaderMobile({ bar }: { bar: MobileBarState }) {
  return <div className="mobile-nav-bar">{bar.showAltNavBar ? <NavAltBar bar={bar} /> : <NavBar bar={bar} />}</div>;
});

/**
 * The loyalty button and the search toggle take turns: the first shows while the search field is
 * visible, the second once it is hidden. `disableLoyaltyLinks` removes the loyalty button without
 * affecting the toggle.
 */
const NavBar = observer(function NavBar({ bar }: { bar: MobileBarState }) {
  // Until the shopper has picked a shopping mode, the selector falls back to the configured
  // default.
  const { auth, config } = useServices();
  return (
    <>
      <MobileMenuButton />
      {config.enableMobileHeaderHomeButton && <HomeButton />}
      <HeaderContextSelector
        className="app-header-context"
        shopMode={auth.getContext().intent ?? config.defaultShoppingContext}
      />
      {!config.disableLoyaltyLinks && !bar.hideSearch && <LoyaltyButton bar={bar} showWithoutMode />}
      {bar.hideSearch && <SearchToggle bar={bar} />}
      <CartOverlay>
        <NavCartCheckoutButton />
      </CartOverlay>
    </>
  );
});

/**
 * The menu button replaces the back button if `enableMobileMenuButtonPostCheckout` is set.
 * Otherwise the back button is left out on the confirmation page. The toggle appears on list and
 * cart pages, or wherever this bar is shown if `enableSearchInCartReview` is set.
 */
const NavAltBar = observer(function NavAltBar({ bar }: { bar: MobileBarState }) {
  const { cartService, config, getHistory } = useServices();
  const home = useHomeUrl();

  // On a cart path the button leads to the home page instead of back. For example, at
  // `/checkout/cart` with the home URL `/`, it pushes `/`. A home URL that doesn't start with a
  // slash lies outside the router's history, so the browser loads it as a new page.
  function goBack(event: MouseEvent) {
    event.preventDefault();
    event.stopPropagation();
    // Open substitution notes are the exception on cart paths: `bar.goBack` handles them, so the
    // shopper isn't sent home.
    if (cartService.isSubstitutionNotesOpen || !getHistory().location.pathname.includes('/cart')) bar.goBack();
    else if (home.startsWith('/')) getHistory().push(home);
    else window.location.assign(home);
  }

  return (
    <>
      {config.enableMobileMenuButtonPostCheckout ? (
        <MobileMenuButton />
      ) : (
        !bar.inCheckoutConfirmationPage && (
          <Button
            variant="plain"
            round
            iconBefore="icon-chevron-left"
            aria-label={texts.aria.goBackPrevious}
            onClick={goBack}
          />
        )
      )}
      {config.enableMobileHeaderHomeButton && <HomeButton />}
      <b className="mobile-nav-title">{bar.title}</b>
      <LoyaltyButton bar={bar} showWithoutMode />
      {(bar.inListOrCartPage || config.enableSearchInCartReview) && <SearchToggle bar={bar} />}
    </>
  );
});
