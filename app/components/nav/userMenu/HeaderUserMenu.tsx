/*
 * Switches between a login button and the account menu, depending on whether the shopper is
 * registered. Both share the same button properties and the same image or icon, so the header
 * keeps its look after a login.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { FontIcon, type IconClass } from '../../../shared/kit/Icon';
import { useServices } from '../../../shell/services';
import { ShopperMenu } from './ShopperMenu';
import './HeaderUserMenu.css';
import { texts } from './texts';

/** Attributes that the markup of a web site can set. */
interface HeaderUserMenuProps {
  menuAlign?: 'left' | 'right';
  /** Icon next to the text or above it. */
  contentAlign?: 'row' | 'column';
  /** Image URL, replaces the icon. */
  imageBefore?: string;
  iconBefore?: IconClass;
}

/** Login button for guests, account menu for registered shoppers. */
export const HeaderUserMenu = observer(function HeaderUserMenu({
  menuAlign = 'right',
  contentAlign = 'row',
  imageBefore,
  iconBefore = 'icon-user',
}: HeaderUserMenuProps) {
  const { analytics, auth, lang, registrationService } = useServices();
  // `as const` keeps `plain` a literal type; as a mere string it would not fit a prop that accepts
  // only certain variants.
  const buttonProps = { className: 'user-menu-button', variant: 'plain', 'data-align': contentAlign } as const;
  // The empty `alt` hides the image from screen readers, as the text beside it already names the
  // button.
  const adornment = imageBefore ? <img src={imageBefore} alt="" /> : <FontIcon className={iconBefore} />;

  function logIn() {
    analytics.logEvent('nav login register button', 'click');
    void registrationService.openFromHeader();
  }

  if (auth.isRegisteredUser()) {
    const { first_name: firstName } = auth.user ?? {};
    // A missing or empty first name leads to the general account text.
    const name = firstName
      ? lang.templateAsString(texts.registrationDropdownFirstNameText, { firstName })
      : texts.yourAccount;
    // Handed over within `buttonProps`, because `ShopperMenu` renders the button itself.
    const children = (
      <>
        {adornment}
        <span className="user-menu-name">{name}</span>
        <FontIcon className="icon-caret-down" />
      </>
    );
    return <ShopperMenu align={menuAlign} name={name} buttonProps={{ ...buttonProps, children }} />;
  }
  return (
    <Button {...buttonProps} id="nav-register" onClick={logIn}>
      {adornment}
      {texts.loginOrRegister}
    </Button>
  );
});
