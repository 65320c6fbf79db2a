import { reaction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { getContextKey } from '../../../platform/session/contextCache';
import { ContextUpdates } from '../../../platform/session/contextUpdates';
import { loadActionsQuietly, lazyComponent } from '../../../shell/lazyLoading';
import { useServices } from '../../../shell/services';
import { openMobileContextSelector } from '../context/openMobileContextSelector';
import { MobileBar } from '../mobile/MobileBar';
import { isNewHeaderEnabled } from './AppHeader';
import { DesktopBar } from './DesktopBar';
import { NavState } from './navState';
import { openLoyalty } from './openLoyalty';
import { SkipLink } from './SkipLink';

const SideMenu = lazyComponent(() => loadActionsQuietly().then((code) => code.SideMenu));

/** The navigation of every page: the device's bar, and the menu that slides in over the page. */
export const Nav = observer(function Nav() {
  const services = useServices();
  const { appEventBus, config, mobileService, rootScope } = services;
  const [nav] = useState(() => new NavState(services));

  useEffect(() => {
    // The newer header fetches what it shows.
    if (isNewHeaderEnabled(services)) return;
    void nav.fetchHeader();
    if (config.react.enableHeaderBanner) return;
    const fetchBanners = () => void nav.fetchBanners();
    fetchBanners();
    // Those that wait for the shopper are for his first place.
    const disposeReaction = reaction(
      () => getContextKey(services),
      (_, before) => before && void services.get(ContextUpdates).waitForPending().then(fetchBanners),
    );
    const removeListener = rootScope.on('headerBanners:outdated', fetchBanners);
    return () => {
      disposeReaction();
      removeListener();
    };
  }, [config, nav, rootScope, services]);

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

  const Bar = mobileService.isMobile ? MobileBar : DesktopBar;
  return (
    <>
      {!isNewHeaderEnabled(services) && (
        <>
          <SkipLink />
          <Bar nav={nav} />
        </>
      )}
      <SideNav />
    </>
  );
});

/** The menu stays once it was open, so that its controls can have the focus back. */
const SideNav = observer(function SideNav() {
  const { mobileNavService, rootScope } = useServices();
  const { slideOutMenuIsVisible: isOpen } = mobileNavService;
  const [wasOpen, setWasOpen] = useState(isOpen);
  if (isOpen && !wasOpen) setWasOpen(true);

  // On a poor line the first press is answered at once all the same.
  useEffect(() => {
    if (wasOpen) void rootScope.withLoadingBar(loadActionsQuietly()).catch(() => {});
  }, [rootScope, wasOpen]);
  return wasOpen && <SideMenu />;
});
