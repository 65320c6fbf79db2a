/*
 * Provides two round icon buttons for the header: one toggles the slide-out menu and then
 * announces it by message, the other links to the home page.
 */
import { EventType } from '../../../platform/comm/eventType';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';

/** Opens the slide-out menu from a header of the retailer's web site. Host pages hear of it. */
export function NavToggleButton() {
  const { kovraCommService, lang, mobileNavService } = useServices();

  function toggle() {
    mobileNavService.toggleSlideOutMenu();
    kovraCommService.send({ eventType: EventType.TOGGLEMOBILESIDENAV, payload: { showMobileSideNav: true } });
  }

  // Keep the class `menu-toggle`: MobileNavService looks for it to return the focus after the menu
  // closes.
  return (
    <Button
      className="menu-toggle"
      variant="plain"
      round
      iconBefore="icon-menu"
      aria-label={lang.values.mainMenu}
      aria-haspopup="dialog"
      onClick={toggle}
    />
  );
}

export function MobileHeaderHomeButton() {
  const { lang } = useServices();
  return <ButtonLink to="main.home" variant="plain" round iconBefore="icon-home" aria-label={lang.aria.goToHomepage} />;
}
