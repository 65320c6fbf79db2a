import { useServices } from '../../../shell/services';
import { UserMenu, type UserMenuProps } from './UserMenu';
import { UserMenuLinks } from './UserMenuLinks';

type Look = Pick<UserMenuProps, 'menuAlign' | 'contentAlign' | 'imageBefore' | 'iconBefore'>;

/** The user menu of the newer header, and of markup. */
export function HeaderUserMenu({ menuAlign = 'right', contentAlign, imageBefore, iconBefore }: Look) {
  const { appEventBus, express, utilService } = useServices();
  return (
    <UserMenu
      {...{ menuAlign, contentAlign, imageBefore, iconBefore }}
      tlExpressService={express}
      loadImage={(name) => utilService.loadAssetImage(name)}
      onLoginClick={() => appEventBus.emit('modal-open-registration-login', { view: 'login' })}
    />
  );
}

/** Attributes of markup are texts. */
export function ReactUserMenuLinks({ showIcons, showLogout }: Record<string, string>) {
  const { express } = useServices();
  return (
    <UserMenuLinks tlExpressService={express} showIcons={showIcons !== 'false'} showLogout={showLogout !== 'false'} />
  );
}
