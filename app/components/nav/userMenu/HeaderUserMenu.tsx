import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { LOGIN_CONTEXTS } from '../../account/login/loginContexts';
import { UserMenu, type UserMenuProps } from './UserMenu';

type HeaderUserMenuProps = Pick<UserMenuProps, 'menuAlign' | 'contentAlign' | 'imageBefore' | 'iconBefore'>;

/** `UserMenu` with the services of the shop, for headers and markup. */
export const HeaderUserMenu = observer(function HeaderUserMenu({
  menuAlign = 'right',
  contentAlign,
  imageBefore,
  iconBefore,
}: HeaderUserMenuProps) {
  const { appEventBus, config, express, utilService } = useServices();
  const { icon } = config.tlExpress.placements.userDropdown;
  const request = { view: 'login', context: LOGIN_CONTEXTS.REGISTRATION_DROPDOWN };
  return (
    <UserMenu
      {...{ menuAlign, contentAlign, imageBefore, iconBefore }}
      tlExpressService={express}
      tlExpressIconSrc={icon ? utilService.loadAssetImage(icon) : undefined}
      onLoginClick={() => appEventBus.emit('modal-open-registration-login', request)}
    />
  );
});
