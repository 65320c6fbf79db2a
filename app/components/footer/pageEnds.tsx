import { observer } from 'mobx-react-lite';
import { type ComponentType, useRef } from 'react';
import { useComingIntoView } from '../../shared/hooks/useComingIntoView';
import { fetchActions, later } from '../../shell/later';
import { useServices } from '../../shell/services';

/** What comes when the end of the page is about to come into view. */
const atPageEnd = (End: ComponentType) =>
  function PageEnd() {
    const element = useRef<HTMLDivElement>(null);
    return useComingIntoView(element) ? <End /> : <div ref={element} />;
  };

export const Footer = atPageEnd(later(() => fetchActions().then((code) => code.Footer)));

const NewerFooter = atPageEnd(later(() => fetchActions().then((code) => code.AppFooter)));

/** The newer footer, in builds that show it. */
export const AppFooter = observer(function AppFooter() {
  const { config, mobileService, rootScope } = useServices();
  return !mobileService.isMobile && (config.react.enableFooter || rootScope.isReactDemo()) && <NewerFooter />;
});
