import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useOnDemand } from '../../../shared/display/onDemand';
import { fetchOnAction, fetchPart } from '../../../shell/parts';
import { type Services, useServices } from '../../../shell/services';
import { SkipLink } from '../cartButtons/SkipLink';
import { openMobileContextSelector } from '../context/openMobileContextSelector';
import { NavState } from './navState';
import { openLoyalty } from './openLoyalty';

const loadDesktopBar = () => import('./DesktopBar').then((code) => code.DesktopBar);
const loadMobileBar = () => import('../mobile/MobileBar').then((code) => code.MobileBar);
const loadSideMenu = () => import('../side/SideMenu').then((code) => code.SideMenu);

/** The bar comes beside the session, the menu of a phone once its shopper is there. */
export function fetchNavigation(services: Services) {
  const { isMobile } = services.mobileService;
  fetchPart(isMobile ? loadMobileBar : loadDesktopBar).catch(() => {});
  if (isMobile) fetchOnAction(services, loadSideMenu);
}

/** The navigation of every page: the device's bar, and the menu that slides in over the page. */
export const Nav = observer(function Nav() {
  const services = useServices();
  const { appEventBus, config, frameViews, mobileService, rootScope } = services;
  const [nav] = useState(() => new NavState(services));

  useEffect(() => {
    void nav.fetchBanners();
    void nav.fetchHeader();
  }, [nav]);

  useEffect(() => {
    const openCard = () => openLoyalty(services);
    const openSelector = () => openMobileContextSelector(services);
    appEventBus.on('open-loyalty-context', openCard);
    appEventBus.on('mobile-context-selector', openSelector);
    return () => {
      appEventBus.off('open-loyalty-context', openCard);
      appEventBus.off('mobile-context-selector', openSelector);
    };
  }, [appEventBus, services]);

  const { enableHeader, enableMobileHeader } = config.react;
  const { isMobile } = mobileService;
  // The app's own header takes the bar's place, where there is one.
  const isReplaced =
    frameViews.appHeader && (rootScope.isReactDemo() || (isMobile ? enableMobileHeader : enableHeader));
  const Bar = useOnDemand(isMobile ? loadMobileBar : loadDesktopBar);
  return (
    <>
      <SkipLink />
      {!isReplaced && Bar && <Bar nav={nav} />}
      <SideNav nav={nav} />
    </>
  );
});

/** The menu stays once it was open, so that its controls can have the focus back. */
const SideNav = observer(function SideNav({ nav }: { nav: NavState }) {
  const { slideOutMenuIsVisible: isOpen } = useServices().mobileNavService;
  const [wasOpen, setWasOpen] = useState(isOpen);
  if (isOpen && !wasOpen) setWasOpen(true);
  const Menu = useOnDemand(loadSideMenu, isOpen);
  return wasOpen && Menu && <Menu nav={nav} />;
});
