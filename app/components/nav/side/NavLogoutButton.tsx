/*
 * Offers login or logout depending on the shopper's status. Only the status `complete` leads to
 * the logout button. Every other case, including a missing user, leads to the login button, which
 * opens the registration dialog.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { texts } from './texts';

/** Button for login and logout. */
export const NavLogoutButton = observer(function NavLogoutButton() {
  const { auth, config, mobileNavService, registrationService } = useServices();
  const { click } = useAnalyticsProps();
  // The logout button follows this setting too, although it belongs to the login button.
  const { showIcons } = config.dotComModule.mobileNav.loginButton;
  const { loginOrRegister, logout } = texts;

  function handleLogout() {
    // Closes the menu at once, without waiting for the logout to finish.
    mobileNavService.hideSlideOutMenu();
    // A rejected logout is dropped here, so it neither shows an error nor becomes an unhandled
    // rejection.
    auth.logout().catch(() => {});
  }

  if (auth.user?.status !== 'complete')
    return (
      <Button
        id="nav-register-btn"
        fullWidth
        iconBefore={showIcons ? 'icon-user' : undefined}
        {...click('nav login register button', 'click')}
        onClick={() => void registrationService.open('login').catch(() => {})}
      >
        {loginOrRegister}
      </Button>
    );
  return (
    <Button
      id="nav-logout-btn"
      variant="outline"
      fullWidth
      iconBefore={showIcons ? 'icon-logout' : undefined}
      {...click('nav user dropdown logout link', 'click')}
      onClick={handleLogout}
    >
      {logout}
    </Button>
  );
});
