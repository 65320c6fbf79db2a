import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { CartButton } from './CartButton';
import { CartIconButton } from './CartIconButton';

/** Cart button of the default header. Opens the cart, or the list in the in-store mode. */
export const NavCart = observer(function NavCart() {
  const { analytics, mobileService, sideCartService } = useServices();
  if (mobileService.isMobile) return <ShoppingContextIcon />;

  function open() {
    analytics.logEvent('nav cart checkout button', 'click');
    sideCartService.goToNextStep();
  }

  return <CartButton onClick={open} />;
});

/** The same with only an icon, for phones and for the header of the retailer's web site. */
export const ShoppingContextIcon = observer(function ShoppingContextIcon() {
  const { sideCartService } = useServices();
  return <CartIconButton onClick={() => sideCartService.goToNextStep()} />;
});
