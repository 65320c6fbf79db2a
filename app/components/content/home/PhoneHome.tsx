/*
 * Builds the home page of the phone from a frame with the store buttons, the hero and the app
 * banner, and puts the page's own parts between them as children. Some parts are imported
 * dynamically, so `AppVersion` and `BuyItAgain` may be undefined and are rendered behind a check.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { useOnDemand } from '../../../shared/display/onDemand';
import { useServices } from '../../../shell/services';
import { MobileAppPromotionBanner } from '../../nav/appPromotion/MobileAppPromotionBanner';
import { HomeHero } from './HomeHero';
import { HomePage, type HomeProps } from './HomePage';
import { PageRest } from './PageRest';
import { QuickLinks } from './QuickLinks';
import { StoreButtons } from './StoreButtons';
import { hasWaysToShop } from './store';
import { TagLinks } from './TagLinks';
import './PhoneHome.css';

const loadRest = () => import('./PhoneRest').then((code) => code.PhoneRest);
/**
 * The loaders stand outside the components, so that each render passes the same function.
 */
const loadAppVersion = () => import('./AppVersion').then((code) => code.AppVersion);
const loadBuyItAgain = () => import('./BuyItAgain').then((code) => code.BuyItAgain);

/** What both of the phone's home pages begin and end with. */
export const PhoneFrame = observer(function PhoneFrame({ home, children }: HomeProps & { children: ReactNode }) {
  const AppVersion = useOnDemand(loadAppVersion, useServices().mobileService.isMobileApp());
  return (
    <HomePage>
      <StoreButtons />
      <HomeHero placements={home.heroContent} category="mobile homepage hero" />
      {children}
      {AppVersion && <AppVersion />}
      <MobileAppPromotionBanner />
    </HomePage>
  );
});

export const PhoneHome = observer(function PhoneHome({ home }: HomeProps) {
  const services = useServices();
  const { buyItAgain, disableQuickLinkCards } = services.config;
  // The condition looks at `enabled` but not at the location. The component compares the location
  // itself, so with 'bottom' this instance renders nothing and the one in `PhoneRest` appears.
  const BuyItAgain = useOnDemand(loadBuyItAgain, buyItAgain.enabled);
  return (
    <PhoneFrame home={home}>
      {BuyItAgain && <BuyItAgain at="top" layout="mobile-row" attributeAddToCartEvents />}
      {!disableQuickLinkCards && <QuickLinks />}
      {hasWaysToShop(services) && <TagLinks heading={services.lang.values.shopBy} />}
      <PageRest load={loadRest} home={home} />
    </PhoneFrame>
  );
});
