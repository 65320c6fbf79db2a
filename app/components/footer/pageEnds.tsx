import { observer } from 'mobx-react-lite';
import { type ComponentType, useRef } from 'react';
import { useOnDemand } from '../../shared/display/onDemand';
import { useComingIntoView } from '../../shared/hooks/useComingIntoView';
import { useServices } from '../../shell/services';

/** What comes when the end of the page is about to come into view. */
const atPageEnd = (load: () => Promise<ComponentType>) =>
  function PageEnd() {
    const element = useRef<HTMLDivElement>(null);
    const End = useOnDemand(load, useComingIntoView(element));
    return End ? <End /> : <div ref={element} />;
  };

export const Footer = atPageEnd(() => import('./Footer').then((code) => code.Footer));

const NewerFooter = atPageEnd(() => import('./AppFooter').then((code) => code.AppFooter));

/** The newer footer, in builds that show it. */
export const AppFooter = observer(function AppFooter() {
  const { config, mobileService, rootScope } = useServices();
  return !mobileService.isMobile && (config.react.enableFooter || rootScope.isReactDemo()) && <NewerFooter />;
});
