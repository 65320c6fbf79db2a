/*
 * Decides by `isLoggedIn` whether the navigation shows a login button or the account menu. Both
 * variants start from the same `buttonProps` and the same image or icon, so they look alike.
 * Guests get a plain button that logs the click and calls `onLoginClick`. For shoppers, the
 * finished button content is handed to `ShopperMenu`, which adds the behaviour of the menu.
 */
import { observer } from 'mobx-react-lite';
import type { MouseEvent } from 'react';
import { useUserState } from '../../../shared/hooks/shopState';
import { Button } from '../../../shared/kit/Button';
import { FontIcon, type IconClass } from '../../../shared/kit/Icon';
import type { SlotStyles } from '../../../shared/kit/useSlotStyles';
import type { ProfileMenuLink } from '../../../shell/config/builtin/navigation';
import { type Services, useServices } from '../../../shell/services';
import { ShopperMenu } from './ShopperMenu';
import './UserMenu.css';
import { texts } from './texts';

export interface UserMenuProps {
  onLoginClick?: (event: MouseEvent) => void;
  onMenuClick?: (event: MouseEvent) => void;
  onItemClick?: (event: MouseEvent, link: ProfileMenuLink) => void;
  /** Required to show the membership in the menu. */
  tlExpressService?: Services['express'];
  /** Icon URL. */
  tlExpressIconSrc?: string;
  menuAlign?: 'left' | 'right';
  /** Icon next to the text or above it. */
  contentAlign?: 'row' | 'column';
  /** Image URL, replaces the icon. */
  imageBefore?: string;
  iconBefore?: IconClass;
  zIndex?: number;
  styles?: SlotStyles<'root'>;
}

/** Login button for guests, account menu for registered shoppers. */
export const UserMenu = observer(function UserMenu(props: UserMenuProps) {
  const { contentAlign = 'row', iconBefore = 'icon-user', imageBefore, onLoginClick, styles } = props;
  const { analytics, lang } = useServices();
  const { isLoggedIn, user } = useUserState();
  // `as const` keeps the literal types, such as 'plain' instead of `string`, which the props of
  // `Button` can be checked against.
  const buttonProps = { className: 'user-menu-button', variant: 'plain', 'data-align': contentAlign, styles } as const;
  // An image wins over `iconBefore`. Its empty `alt` hides it from screen readers, as the text
  // beside it already names the button.
  const adornment = imageBefore ? <img src={imageBefore} alt="" /> : <FontIcon className={iconBefore} />;

  function handleLogin(event: MouseEvent) {
    analytics.logEvent('nav login register button', 'click');
    onLoginClick?.(event);
  }

  if (isLoggedIn) {
    // A missing user and an empty first name both lead to the general label, so the button never
    // shows a greeting with a gap.
    const name = user?.first_name
      ? lang.templateAsString(texts.registrationDropdownFirstNameText, { firstName: user.first_name })
      : texts.yourAccount;
    // Travels inside `buttonProps`, because `ShopperMenu` renders its `Button` without content of
    // its own.
    const children = (
      <>
        {adornment}
        <span className="user-menu-name">{name}</span>
        <FontIcon className="icon-caret-down" />
      </>
    );
    return <ShopperMenu {...props} name={name} buttonProps={{ ...buttonProps, children }} />;
  }
  return (
    <Button {...buttonProps} id="nav-register" onClick={handleLogin}>
      {adornment}
      {texts.loginOrRegister}
    </Button>
  );
});
