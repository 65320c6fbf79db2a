import { observer } from 'mobx-react-lite';
import { EventType } from '../../../platform/comm/eventType';
import { Button, ButtonLink, type ButtonProps } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { texts } from './texts';

/** Gets the focus when the slide-out menu closes: `MobileNavService` finds it by its class name. */
export const MenuButton = observer(function MenuButton(button: Pick<ButtonProps, 'onClick' | 'styles'>) {
  const { mobileNavService } = useServices();
  return (
    <Button
      className="menu-toggle"
      variant="plain"
      round
      iconBefore="icon-menu"
      aria-label={texts.mainMenu}
      aria-haspopup="dialog"
      aria-expanded={mobileNavService.slideOutMenuIsVisible}
      aria-controls="mobile-side-nav"
      {...button}
    />
  );
});

/** Toggles the slide-out menu from the header of the retailer's web site. Also notifies host pages. */
export const NavToggleButton = observer(function NavToggleButton() {
  const { kovraCommService, mobileNavService } = useServices();

  function toggle() {
    mobileNavService.toggleSlideOutMenu();
    kovraCommService.send({ eventType: EventType.TOGGLEMOBILESIDENAV, payload: { showMobileSideNav: true } });
  }

  return <MenuButton onClick={toggle} />;
});

export const MobileHeaderHomeButton = observer(function MobileHeaderHomeButton() {
  return (
    <ButtonLink to="main.home" variant="plain" round iconBefore="icon-home" aria-label={texts.aria.goToHomepage} />
  );
});
