import { observer } from 'mobx-react-lite';
import { type MouseEvent, useCallback, useRef, useState } from 'react';
import { useCloseOnEscape, useCloseOnOutsideClick } from '../../../shared/hooks/closing';
import { useFocusOnChange } from '../../../shared/hooks/effects';
import { useUserState } from '../../../shared/hooks/shopState';
import { Button } from '../../../shared/kit/Button';
import { FontIcon, type IconClass } from '../../../shared/kit/Icon';
import type { SlotStyles } from '../../../shared/kit/useSlotStyles';
import type { ProfileMenuLink } from '../../../shell/config/builtin/navigation';
import { type Services, useServices } from '../../../shell/services';
import { TlExpressPopover } from './TlExpressPopover';
import { UserMenuLinks } from './UserMenuLinks';
import { UserMenuPopover } from './UserMenuPopover';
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

/** Signs guests in; shows shoppers their account. */
export const UserMenu = observer(function UserMenu(props: UserMenuProps) {
  const { contentAlign = 'row', iconBefore = 'icon-user', imageBefore, onLoginClick, styles } = props;
  const { analytics, lang } = useServices();
  const { isLoggedIn } = useUserState();
  const look = { className: 'user-menu-button', variant: 'plain', 'data-align': contentAlign, styles } as const;
  const adornment = imageBefore ? <img src={imageBefore} alt="" /> : <FontIcon className={iconBefore} />;

  function logIn(event: MouseEvent) {
    analytics.logEvent('nav login register button', 'click');
    onLoginClick?.(event);
  }

  if (isLoggedIn) return <ShopperMenu {...props} look={{ ...look, children: adornment }} />;
  return (
    <Button {...look} id="nav-register" onClick={logIn}>
      {adornment}
      {lang.values.loginOrRegister}
    </Button>
  );
});

const ShopperMenu = observer(function ShopperMenu(props: UserMenuProps & { look: Parameters<typeof Button>[0] }) {
  const { look, loadImage = String, menuAlign, onItemClick, onMenuClick, tlExpressIconSrc, zIndex } = props;
  const { tlExpressService } = props;
  const { analytics, lang } = useServices();
  const { user } = useUserState();
  const menu = useRef<HTMLDivElement>(null);
  const [isOpen, setOpen] = useState(false);
  const [hasOffer, setOffer] = useState(() => Boolean(tlExpressService?.shouldShowDynamicPlacement('popover')));
  const closeAll = useCallback(() => {
    setOpen(false);
    setOffer(false);
  }, []);
  useCloseOnEscape(isOpen, setOpen);
  useCloseOnOutsideClick(isOpen || hasOffer, closeAll, menu);

  useFocusOnChange(menu, '#nav-user', isOpen);

  function open(event: MouseEvent) {
    setOpen(!isOpen);
    if (hasOffer) {
      setOffer(false);
      tlExpressService?.acknowledgePlacement('popover');
    }
    onMenuClick?.(event);
    analytics.logEvent('nav user button', 'click');
  }

  const name = user?.first_name
    ? lang.templateAsString(lang.values.registrationDropdownFirstNameText, { firstName: user.first_name })
    : lang.values.yourAccount;
  return (
    <div ref={menu} className="user-menu">
      <Button
        {...look}
        id="nav-user"
        aria-label={lang.templateAsString(lang.aria.loggedInAs, { firstName: name })}
        aria-controls="user-drop-down"
        aria-haspopup
        aria-expanded={isOpen}
        onClick={open}
      >
        {look.children}
        <span className="user-menu-name">{name}</span>
        <FontIcon className="icon-caret-down" />
      </Button>
      {hasOffer && tlExpressService ? (
        <UserMenuPopover align={menuAlign} style={{ zIndex }}>
          <TlExpressPopover {...{ loadImage, tlExpressService, user }} onButtonClick={() => setOffer(false)} />
        </UserMenuPopover>
      ) : (
        isOpen && (
          <UserMenuPopover id="user-drop-down" align={menuAlign} style={{ zIndex }} onClick={closeAll}>
            <UserMenuLinks {...{ onItemClick, tlExpressIconSrc, tlExpressService, user }} />
          </UserMenuPopover>
        )
      )}
    </div>
  );
});
