import { observer } from 'mobx-react-lite';
import { type ComponentType, useRef } from 'react';
import { useIsNearViewport } from '../../shared/hooks/useIsNearViewport';
import { lazyComponent, loadActionsQuietly } from '../../shell/lazyLoading';
import { useServices } from '../../shell/services';

/**
 * Mounts a component after the first user action, or when the end of the page approaches the viewport. The Tab key can
 * only reach it once it is mounted.
 */
const mountNearPageEnd = (End: ComponentType) =>
  observer(function PageEnd() {
    const { rootScope } = useServices();
    const element = useRef<HTMLDivElement>(null);
    return useIsNearViewport(element) || rootScope.hasInteracted ? <End /> : <div ref={element} />;
  });

export const Footer = mountNearPageEnd(lazyComponent(() => loadActionsQuietly().then((code) => code.Footer)));

const LazyAppFooter = mountNearPageEnd(lazyComponent(() => loadActionsQuietly().then((code) => code.AppFooter)));

/** The footer for `react.enableFooter`. */
export const AppFooter = observer(function AppFooter() {
  const { config, mobileService, rootScope } = useServices();
  return !mobileService.isMobile && (config.react.enableFooter || rootScope.isReactDemo()) && <LazyAppFooter />;
});
