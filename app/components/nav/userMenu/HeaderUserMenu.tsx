import { useServices } from '../../../shell/services';
import { UserMenu } from './UserMenu';

/** The user menu of the newer header. */
export function HeaderUserMenu() {
  const { appEventBus, express, utilService } = useServices();
  return (
    <UserMenu
      menuAlign="right"
      tlExpressService={express}
      loadImage={(name) => utilService.loadAssetImage(name)}
      onLoginClick={() => appEventBus.emit('modal-open-registration-login', { view: 'login' })}
    />
  );
}
