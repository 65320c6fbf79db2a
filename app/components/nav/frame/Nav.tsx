/*
 * Renders the navigation around the pages: a skip link and the bar for the device, unless the new
 * header is enabled, and the slide-out menu in both cases. Nav creates one NavState, starts its
 * requests in an effect and passes it to the bar. The menu depends on
 * mobileNavService.slideOutMenuIsVisible instead, and SideNav mounts it at the first opening.
 */
import { reaction } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { getContextKey } from '../../../platform/session/contextCache';
import { ContextUpdates } from '../../../platform/session/contextUpdates';
import { PanelFailure } from '../../../shared/kit/LayerFailure';
import { type LoadFailureProps, lazyComponent, loadActionsQuietly } from '../../../shell/lazyLoading';
import { useServices } from '../../../shell/services';
import { MobileBar } from '../mobile/MobileBar';
import { isNewHeaderEnabled } from './AppHeader';
import { DesktopBar } from './DesktopBar';
import { NavState } from './navState';
import { SkipLink } from './SkipLink';

/**
 * Bound to the same visibility flag as the menu, so the failure panel is open exactly when the
 * menu would be.
 */
const SideMenuFailure = observer(function SideMenuFailure({ onRetry }: LoadFailureProps) {
  const { mobileNavService } = useServices();
  return (
    <PanelFailure
      isOpen={mobileNavService.slideOutMenuIsVisible}
      onOpen={() => mobileNavService.showSlideOutMenu()}
      onClose={() => mobileNavService.hideSlideOutMenu()}
      onRetry={onRetry}
    />
  );
});

const SideMenu = lazyComponent(() => loadActionsQuietly().then((code) => code.SideMenu), undefined, SideMenuFailure);

/** The default header and the slide-out menu. */
export const Nav = observer(function Nav() {
  const services = useServices();
  const { config, mobileService, rootScope } = services;
  // The lazy initializer keeps one NavState across rerenders, along with its banners and its
  // latest request.
  const [nav] = useState(() => new NavState(services));

  useEffect(() => {
    // The new header fetches its data itself.
    if (isNewHeaderEnabled(services)) return;
    void nav.fetchHeader();
    // With this setting the site header is still fetched, but no banners are requested here or on
    // later context changes.
    if (config.react.enableHeaderBanner) return;
    const fetchBanners = () => void nav.fetchBanners();
    fetchBanners();
    // The first request waits for the user, so it is already for the initial context.
    const disposeReaction = reaction(
      () => getContextKey(services),
      (_, previous) => previous && void services.get(ContextUpdates).waitForPending().then(fetchBanners),
    );
    const removeListener = rootScope.on('headerBanners:outdated', fetchBanners);
    return () => {
      disposeReaction();
      removeListener();
    };
  }, [config, nav, rootScope, services]);

  // Changing between the two remounts the bar, but not the NavState, which belongs to Nav.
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

/** Keeps the menu mounted after it was opened, so that its controls can get the focus back. */
const SideNav = observer(function SideNav() {
  const { mobileNavService, rootScope } = useServices();
  const { slideOutMenuIsVisible: isOpen } = mobileNavService;
  const [wasOpen, setWasOpen] = useState(isOpen);
  // Setting state during rendering makes React render again at once; the check on wasOpen prevents
  // a loop.
  if (isOpen && !wasOpen) setWasOpen(true);

  // Immediate feedback while the chunk is loading.
  useEffect(() => {
    // A failed load is ignored here because SideMenuFailure offers the retry.
    if (wasOpen) void rootScope.withLoadingBar(loadActionsQuietly()).catch(() => {});
  }, [rootScope, wasOpen]);
  return wasOpen && <SideMenu />;
});
