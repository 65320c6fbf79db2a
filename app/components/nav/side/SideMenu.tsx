/*
 * Renders the slide-out menu as a modal dialog directly under the body. Whether it is open is
 * state of `mobileNavService`; the component reads that flag and closes the menu through
 * `hideSlideOutMenu`, be it by Escape, a swipe, the backdrop or going back. `Content` stays
 * mounted while the menu is closed. It shows either the site menus or the platform menu and finds
 * the right place for the login or logout button.
 */
import { observer } from 'mobx-react-lite';
import { type PointerEvent, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { useCloseOnBack } from '../../../shared/hooks/closing';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { getImageUrl } from '../../../shared/images/assets';
import { FontIcon } from '../../../shared/kit/Icon';
import { VisuallyHidden } from '../../../shared/kit/VisuallyHidden';
import { trapFocusOn } from '../../../shared/util/focusTrap';
import { useServices } from '../../../shell/services';
import { ContextRow } from './ContextRow';
import { MenuEntry } from './MenuEntry';
import { NavLogoutButton } from './NavLogoutButton';
import { PlatformMenu } from './PlatformMenu';
import { SiteMenus } from './SiteMenus';
import '../../footer/socialIcons.css';
import './SideMenu.css';
import { texts } from './texts';

/** In pixels. A swipe to the left by this distance closes the menu. */
const SWIPE_DISTANCE = 50;

/** The slide-out menu. */
export const SideMenu = observer(function SideMenu() {
  const { mobileNavService, modals } = useServices();
  const { slideOutMenuIsVisible: isOpen } = mobileNavService;
  const menu = useRef<HTMLDivElement>(null);
  // A ref instead of state, because pressing the pointer doesn't need a new render.
  const swipeStart = useRef({ x: 0, y: 0 });
  useCloseOnBack(isOpen, () => mobileNavService.hideSlideOutMenu());

  // A layout effect, so that Escape works as soon as the menu is visible.
  useLayoutEffect(() => {
    // When the menu closes, the cleanup of the previous run has already released the focus and the
    // key listener, so nothing is left to do.
    if (!isOpen || !menu.current) return;
    const releaseFocus = trapFocusOn(menu.current, true);
    // Has to follow `trapFocusOn`, so that the requested element ends up with the focus instead of
    // the first control.
    mobileNavService.focusOn?.focus();
    // Kept in a constant, since removing the listener needs the same function that was added.
    const closeOnEscape = (event: KeyboardEvent) => mobileNavService.handleEscKeyDown(event);
    document.addEventListener('keydown', closeOnEscape);
    return () => {
      releaseFocus();
      document.removeEventListener('keydown', closeOnEscape);
    };
  }, [isOpen, mobileNavService]);

  // Closes the menu if the pointer went at least 50 pixels to the left and farther sideways than
  // up or down. From (200, 100) to (140, 130), `dx` is -60 and `dy` is 30, so the menu closes.
  // Ending at (140, 180) instead gives a `dy` of 80, which counts as scrolling, and the menu stays
  // open.
  function handlePointerUp({ clientX, clientY }: PointerEvent) {
    const [dx, dy] = [clientX - swipeStart.current.x, clientY - swipeStart.current.y];
    if (dx <= -SWIPE_DISTANCE && Math.abs(dx) > Math.abs(dy)) mobileNavService.hideSlideOutMenu();
  }

  return createPortal(
    <div
      ref={menu}
      id="mobile-side-nav"
      className="side-nav"
      role="dialog"
      aria-modal="true"
      aria-label={texts.mainMenu}
      // Dialogs set `inert` on the page and restore it later, which would undo a change that was made in between.
      inert={!isOpen || modals.dialogs.length > 0}
      // Also outside of the panel, which may still be sliding in.
      onPointerDown={({ clientX, clientY }) => {
        swipeStart.current = { x: clientX, y: clientY };
      }}
      onPointerUp={handlePointerUp}
    >
      <div className="side-nav-panel">
        <VisuallyHidden>
          <h2>{texts.mainMenu}</h2>
        </VisuallyHidden>
        <Content />
      </div>
      <button
        type="button"
        className="side-nav-backdrop"
        aria-label={texts.aria.closeMainMenu}
        onClick={() => mobileNavService.hideSlideOutMenu()}
      />
    </div>,
    document.body,
  );
});

const Content = observer(function Content() {
  const { auth, config, mobileNavService, rootScope } = useServices();
  const { click } = useAnalyticsProps();
  const { mobileNav, showSideMenu } = config.dotComModule;
  const { loginButton, logoutButton, showContextSelector, showLogo, showSocialIcons, wordpressMenuItems } = mobileNav;
  // Site menus need both the flag and at least one configured menu; with `showSideMenu` set and an
  // empty list, the platform menu appears. This is only the initial value, so a later config
  // change doesn't switch the menus.
  const [showPlatformSideNav, setShowPlatformSideNav] = useState(!(showSideMenu && wordpressMenuItems.length > 0));
  // `on` returns the function that unsubscribes, which the effect passes on as its cleanup. The
  // fallback is one-way: nothing here sets the state back to the site menus.
  useEffect(() => rootScope.on('sidenav:fallback', () => setShowPlatformSideNav(true)), [rootScope]);
  // A missing user doesn't count as a guest. It gets the button without the invitation, and that
  // button then offers login, because the status isn't `complete`.
  const isGuest = auth.user?.status === 'trial';

  // A sticky button sits in the foot for everyone. Otherwise it scrolls with the content, and
  // guests see it only inside the invitation, if `showCta` is set. The invitation closes the menu
  // in the capture phase, which means before the button's own handler opens the login dialog.
  return (
    <>
      <div className="side-nav-content">
        {showLogo && (
          <ul className="side-nav-logo">
            <MenuEntry id="nav-main-home-logo" to="main.home" {...click('nav logo', 'click')}>
              <img src={getImageUrl('images/header-logo.svg')} alt={texts.clientName} width="150" height="36" />
            </MenuEntry>
          </ul>
        )}
        {showContextSelector && <ContextRow />}
        {showPlatformSideNav ? <PlatformMenu /> : <SiteMenus />}
        {showSocialIcons && <SocialLinks />}
        {!logoutButton.sticky && !isGuest && <NavLogoutButton />}
        {!logoutButton.sticky && isGuest && loginButton.showCta && (
          <section className="side-nav-invitation" onClickCapture={() => mobileNavService.hideSlideOutMenu()}>
            <h3>{loginButton.ctaTitle}</h3>
            <p>{loginButton.ctaDescription}</p>
            <NavLogoutButton />
          </section>
        )}
      </div>
      {logoutButton.sticky && (
        <div className="side-nav-foot">
          <NavLogoutButton />
        </div>
      )}
    </>
  );
});

/**
 * Each key of `footerSocialLinks` ends up in the element id, the label, the analytics name and the
 * icon class, so a new key needs a matching `icon-social-` class. The phone app uses the target
 * `_system`, browsers open a new tab.
 */
const SocialLinks = observer(function SocialLinks() {
  const { config, lang, mobileService } = useServices();
  const { click } = useAnalyticsProps();
  return (
    <ul className="side-nav-social">
      {Object.entries(config.footerSocialLinks).map(([name, url]) => (
        <li key={name}>
          <a
            id={`nav-social-${name}`}
            href={url}
            target={mobileService.isMobileApp() ? '_system' : '_blank'}
            rel="noopener noreferrer"
            aria-label={lang.templateAsString(texts.aria.openSocialNetwork, { name })}
            {...click(`footer ${name} link`, 'click')}
          >
            <FontIcon className={`icon-social-${name}`} />
          </a>
        </li>
      ))}
    </ul>
  );
});
