import { observer } from 'mobx-react-lite';
import { later } from '../../../shell/later';
import { type Services, useServices } from '../../../shell/services';

/** Whether the newer header stands in place of the navigation's bar. */
export const hasNewerHeader = ({ config, mobileService, rootScope }: Services) =>
  rootScope.isReactDemo() || config.react[mobileService.isMobile ? 'enableMobileHeader' : 'enableHeader'];

const Place = () => hasNewerHeader(useServices()) && <div className="app-header-place" />;

const Header = later(() => import('../appHeader/Header').then((code) => code.Header), Place);

/** The newer header, in builds that show it or its banners. */
export const AppHeader = observer(function AppHeader() {
  const services = useServices();
  return (hasNewerHeader(services) || services.config.react.enableHeaderBanner) && <Header />;
});
