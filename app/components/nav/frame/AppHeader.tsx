/*
 * Decides whether `Header` is rendered and loads its code separately. It is needed for the new
 * bar, for the banners or for both, and until it arrives a placeholder takes its place.
 */
import { observer } from 'mobx-react-lite';
import { lazyComponent } from '../../../shell/lazyLoading';
import { type Services, useServices } from '../../../shell/services';
import './HeaderBanners.css';
import { expectsBanners } from './navState';

/** True if `Header` replaces the default bar of `Nav` on this device. */
export const isNewHeaderEnabled = ({ config, mobileService, rootScope }: Services) =>
  rootScope.isReactDemo() || config.react[mobileService.isMobile ? 'enableMobileHeader' : 'enableHeader'];

/**
 * Checks bar and banners separately: with only `enableHeaderBanner` set, no place for the bar is
 * reserved, and banner space is taken only if banners are expected.
 */
const Placeholder = observer(function Placeholder() {
  const services = useServices();
  return (
    <>
      {services.config.react.enableHeaderBanner && expectsBanners(services) && <BannersPlaceholder />}
      {isNewHeaderEnabled(services) && <div className="app-header-place" />}
    </>
  );
});

export const BannersPlaceholder = () => <div className="nav-banners app-banners" />;

const Header = lazyComponent(() => import('../appHeader/Header').then((code) => code.Header), Placeholder);

/** Lazy-loads `Header` if the new header or its banners are enabled. */
export const AppHeader = observer(function AppHeader() {
  const services = useServices();
  return (isNewHeaderEnabled(services) || services.config.react.enableHeaderBanner) && <Header />;
});
