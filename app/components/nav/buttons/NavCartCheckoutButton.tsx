import { observer } from 'mobx-react-lite';
import { useIsMobile } from '../../../shared/hooks/shopState';
import { useClickAnalytics } from '../../../shared/hooks/useClickAnalytics';
import { useServices } from '../../../shell/services';
import { CartButton } from './CartButton';
import { CartIconButton } from './CartIconButton';

/** The cart button of the header: it opens the side cart where there is one. */
export const NavCartCheckoutButton = observer(function NavCartCheckoutButton() {
  const { appEventBus, auth, config } = useServices();
  const { logClickEvent } = useClickAnalytics();
  const isMobile = useIsMobile();

  function open() {
    appEventBus.emit('nav-side-cart-open');
    logClickEvent({ category: 'nav cart checkout button' });
  }

  if (!isMobile) return <CartButton onClick={open} />;
  const hasSideCart = config.oneCart.enabled && !auth.intent.inStore();
  return <CartIconButton onClick={hasSideCart ? open : undefined} />;
});
