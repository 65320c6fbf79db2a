/*
 * Connects the user menu to the services: its images, the Express service and the login.
 */
import { useServices } from '../../../shell/services';
import { LOGIN_CONTEXTS } from '../../account/signIn/loginContexts';
import { UserMenu } from '../userMenu/UserMenu';

/** The shopper's account, or the way to one. */
export function RegistrationDropdown() {
  const { config, express, registrationService, router, utilService } = useServices();
  const { icon } = config.tlExpress.placements.userDropdown;

  // Waits for the login to finish before it looks at the current page, so the change-password page
  // stays until then. If opening fails, the redirect is skipped and the caller drops the error.
  async function showLogin() {
    const context = LOGIN_CONTEXTS.REGISTRATION_DROPDOWN;
    await registrationService.open('login', undefined, undefined, undefined, undefined, undefined, context);
    // Its link has served its purpose.
    if (router.globals.current.name === 'main.changePassword') await router.stateService.go('main.home');
  }

  return (
    <UserMenu
      tlExpressService={express}
      tlExpressIconSrc={icon ? utilService.loadAssetImage(icon) : undefined}
      menuAlign="right"
      loadImage={(name) => utilService.loadAssetImage(name)}
      onLoginClick={() => void showLogin().catch(() => {})}
    />
  );
}
