import { observer } from 'mobx-react-lite';
import { type MouseEvent, useCallback, useRef, useState } from 'react';
import { useCloseOnBack, useCloseOnEscape, useCloseOnOutsideClick } from '../../../shared/hooks/closing';
import { useFocusOnChange } from '../../../shared/hooks/effects';
import { useUserState } from '../../../shared/hooks/shopState';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { useCloseWhenLeft } from '../menu/useCloseWhenLeft';
import { TlExpressPopover } from './TlExpressPopover';
import { texts } from './texts';
import type { UserMenuProps } from './UserMenu';
import { UserMenuLinks } from './UserMenuLinks';
import { UserMenuPopover } from './UserMenuPopover';

/** The shopper's name, and the menu behind it. */
export const ShopperMenu = observer(function ShopperMenu(
  props: UserMenuProps & { name: string; look: Parameters<typeof Button>[0] },
) {
  const { look, loadImage = String, menuAlign, name, onItemClick, onMenuClick, tlExpressIconSrc, zIndex } = props;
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
  useCloseOnBack(isOpen, setOpen);
  useCloseWhenLeft(isOpen, setOpen, menu);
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

  return (
    <div ref={menu} className="user-menu">
      <Button
        {...look}
        id="nav-user"
        aria-label={lang.templateAsString(texts.aria.loggedInAs, { firstName: name })}
        aria-controls="user-drop-down"
        aria-haspopup
        aria-expanded={isOpen}
        onClick={open}
      />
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
