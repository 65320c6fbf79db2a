import { observer } from 'mobx-react-lite';
import { type ComponentType, useRef } from 'react';
import { useIsNearViewport } from '../../shared/hooks/useIsNearViewport';
import { lazyComponent, loadActionsQuietly } from '../../shell/lazyLoading';
import { useServices } from '../../shell/services';

/** What comes when the end of the page is about to come into view. */
const mountNearPageEnd = (End: ComponentType) =>
  function PageEnd() {
    const element = useRef<HTMLDivElement>(null);
    return useIsNearViewport(element) ? <End /> : <div ref={element} />;
  };

export const Footer = mountNearPageEnd(lazyComponent(() => loadActionsQuietly().then((code) => code.Footer)));

const NewerFooter = mountNearPageEnd(lazyComponent(() => loadActionsQuietly().then((code) => code.AppFooter)));

/** The newer footer, in builds that show it. */
export const AppFooter = observer(function AppFooter() {
  const { config, mobileService, rootScope } = useServices();
  return !mobileService.isMobile && (config.react.enableFooter || rootScope.isReactDemo()) && <NewerFooter />;
});
