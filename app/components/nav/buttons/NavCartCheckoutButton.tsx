/*
 * Picks the cart button by screen: with the total on desktop, with only an icon on mobile.
 */
import { observer } from 'mobx-react-lite';
import { useIsMobile } from '../../../shared/hooks/shopState';
import { useServices } from '../../../shell/services';
import { CartButton } from './CartButton';
import { CartIconButton } from './CartIconButton';

/** Cart button of the new header. Opens the side cart if it is available. */
export const NavCartCheckoutButton = observer(function NavCartCheckoutButton() {
  const { analytics, auth, config, sideCartService } = useServices();
  const isMobile = useIsMobile();

  function open() {
    sideCartService.goToNextStep();
    analytics.logEvent('nav cart checkout button', 'click');
  }

  if (!isMobile) return <CartButton onClick={open} />;
  // Shoppers in the store, or shops without `oneCart`, get no handler on mobile. The icon button
  // then renders as a link to the list or cart page.
  const hasSideCart = config.oneCart.enabled && !auth.intent.inStore();
  return <CartIconButton onClick={hasSideCart ? open : undefined} />;
});
