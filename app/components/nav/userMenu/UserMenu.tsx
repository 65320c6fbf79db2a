import { observer } from 'mobx-react-lite';
import type { MouseEvent } from 'react';
import { useOnDemand } from '../../../shared/display/onDemand';
import { useUserState } from '../../../shared/hooks/shopState';
import { Button } from '../../../shared/kit/Button';
import { FontIcon, type IconClass } from '../../../shared/kit/Icon';
import type { SlotStyles } from '../../../shared/kit/useSlotStyles';
import type { ProfileMenuLink } from '../../../shell/config/builtin/first/navigation';
import { type Services, useServices } from '../../../shell/services';
import './UserMenu.css';

export interface UserMenuProps {
  onLoginClick?: (event: MouseEvent) => void;
  onMenuClick?: (event: MouseEvent) => void;
  onItemClick?: (event: MouseEvent, link: ProfileMenuLink) => void;
  /** The membership's service, where the menu offers the membership. */
  tlExpressService?: Services['express'];
  /** Address of the membership's icon. */
  tlExpressIconSrc?: string;
  menuAlign?: 'left' | 'right';
  /** Whether the icon stands beside the text or above it. */
  contentAlign?: 'row' | 'column';
  /** Address of a picture in place of the icon. */
  imageBefore?: string;
  iconBefore?: IconClass;
  /** Makes an address of a picture's name. */
  loadImage?: (name: string) => string;
  zIndex?: number;
  styles?: SlotStyles<'root'>;
}

const loadShopperMenu = () => import('./ShopperMenu').then((code) => code.ShopperMenu);

/** Signs guests in; shows shoppers their account. */
export const UserMenu = observer(function UserMenu(props: UserMenuProps) {
  const { contentAlign = 'row', iconBefore = 'icon-user', imageBefore, onLoginClick, styles } = props;
  const { analytics, lang } = useServices();
  const { isLoggedIn, user } = useUserState();
  const ShopperMenu = useOnDemand(loadShopperMenu, isLoggedIn);
  const look = { className: 'user-menu-button', variant: 'plain', 'data-align': contentAlign, styles } as const;
  const adornment = imageBefore ? <img src={imageBefore} alt="" /> : <FontIcon className={iconBefore} />;

  function logIn(event: MouseEvent) {
    analytics.logEvent('nav login register button', 'click');
    onLoginClick?.(event);
  }

  if (isLoggedIn) {
    const name = user?.first_name
      ? lang.templateAsString(lang.values.registrationDropdownFirstNameText, { firstName: user.first_name })
      : lang.values.yourAccount;
    const children = (
      <>
        {adornment}
        <span className="user-menu-name">{name}</span>
        <FontIcon className="icon-caret-down" />
      </>
    );
    // The name keeps the place of the menu whose code is on its way.
    return ShopperMenu ? (
      <ShopperMenu {...props} name={name} look={{ ...look, children }} />
    ) : (
      <Button {...look}>{children}</Button>
    );
  }
  return (
    <Button {...look} id="nav-register" onClick={logIn}>
      {adornment}
      {lang.values.loginOrRegister}
    </Button>
  );
});
