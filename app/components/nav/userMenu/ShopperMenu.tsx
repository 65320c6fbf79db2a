/*
 * Shows the account button of a logged-in shopper and, below it, either the membership offer or
 * the account links. Two local flags drive this: `isOpen` for the links and `isOfferClosed` for
 * the offer, which takes precedence as long as it may be shown. A click on the button flips the
 * first flag and dismisses a visible offer, so the links take its place in the same step. The
 * closing hooks work on the same flags, within the element that `menu` refers to.
 */
import { observer } from 'mobx-react-lite';
import { useCallback, useRef, useState } from 'react';
import {
  useCloseOnBack,
  useCloseOnEscape,
  useCloseOnFocusLeave,
  useCloseOnOutsideClick,
} from '../../../shared/hooks/closing';
import { useFocusOnChange } from '../../../shared/hooks/effects';
import { Button } from '../../../shared/kit/Button';
import { lazyComponent } from '../../../shell/lazyLoading';
import { useServices } from '../../../shell/services';
import { texts } from './texts';
import { UserMenuLinks } from './UserMenuLinks';
import { UserMenuPopover } from './UserMenuPopover';

const MembershipOffer = lazyComponent(() => import('./MembershipOffer').then((code) => code.MembershipOffer));

interface ShopperMenuProps {
  name: string;
  buttonProps: Parameters<typeof Button>[0];
  align: 'left' | 'right';
}

/** Button with the shopper's name, which opens the account menu. */
export const ShopperMenu = observer(function ShopperMenu({ name, buttonProps, align }: ShopperMenuProps) {
  const { analytics, express, lang, router } = useServices();
  const menu = useRef<HTMLDivElement>(null);
  const [isOpen, setOpen] = useState(false);
  const [isOfferClosed, setOfferClosed] = useState(false);
  // The offer would cover checkout controls.
  const canShowOffer = !router.stateService.includes('main.checkout');
  const hasOffer = canShowOffer && !isOfferClosed && express.shouldShowDynamicPlacement('popover');
  // Hides the offer in this mounted component only, since the flag is local state. Unlike
  // `closeOffer`, it doesn't acknowledge the placement.
  const closeAll = useCallback(() => {
    setOpen(false);
    setOfferClosed(true);
  }, []);
  useCloseOnEscape(isOpen, setOpen);
  useCloseOnBack(isOpen, setOpen);
  useCloseOnFocusLeave(isOpen, setOpen, menu);
  // Also active while only the offer is visible, because the offer shows without `isOpen` being
  // set.
  useCloseOnOutsideClick(isOpen || hasOffer, closeAll, menu);

  useFocusOnChange(menu, '#nav-user', isOpen);

  function closeOffer() {
    express.acknowledgePlacement('popover');
    setOfferClosed(true);
  }

  function handleClick() {
    setOpen(!isOpen);
    if (hasOffer) closeOffer();
    analytics.logEvent('nav user button', 'click');
  }

  // `buttonProps` is spread first, so the id, the ARIA attributes and the click handler set here
  // win. The button's content arrives in `buttonProps.children`.
  return (
    <div ref={menu} className="user-menu">
      <Button
        {...buttonProps}
        id="nav-user"
        aria-label={lang.templateAsString(texts.aria.loggedInAs, { firstName: name })}
        aria-controls="user-drop-down"
        aria-expanded={isOpen}
        onClick={handleClick}
      />
      {hasOffer ? (
        <MembershipOffer align={align} onClose={closeOffer} />
      ) : (
        isOpen && (
          <UserMenuPopover id="user-drop-down" align={align} onClick={closeAll}>
            <UserMenuLinks hasMembership />
          </UserMenuPopover>
        )
      )}
    </div>
  );
});
