/*
 * Lays out the home page for phones. `PhoneHomeLayout` puts the store buttons and the hero above
 * its children, and the version field below them in the app. `PhoneHome` uses it for the standard
 * layout and leaves the longer remainder to `PhoneBelowFold`, which is loaded separately and
 * wrapped in `BelowFold`.
 */
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { lazyComponent, loadActionsQuietly } from '../../../../shell/lazyLoading';
import { useServices } from '../../../../shell/services';
import { BelowFold } from '../BelowFold';
import { HomeHero } from '../HomeHero';
import { HomePage, type HomeProps } from '../HomePage';
import { hasWaysToShop } from '../storeBanner';
import { QuickLinks } from './QuickLinks';
import { StoreButtons } from './StoreButtons';
import { TagLinks } from './TagLinks';
import './PhoneHome.css';
import { texts } from '../texts';

/**
 * This and the next two components come from the module that `loadActionsQuietly` loads. A static
 * import of one of them would pull its code into this chunk.
 */
const PhoneBelowFold = lazyComponent(() => loadActionsQuietly().then((code) => code.PhoneBelowFold));
const AppVersion = lazyComponent(() => loadActionsQuietly().then((code) => code.AppVersion));
const BuyItAgain = lazyComponent(() => loadActionsQuietly().then((code) => code.BuyItAgain));

/** Common frame of both home page layouts for phones. */
export const PhoneHomeLayout = observer(function PhoneHomeLayout({
  home,
  children,
}: HomeProps & { children: ReactNode }) {
  // `AppVersion` checks for the app too, but testing here keeps browsers from rendering a lazy
  // component that would show nothing.
  const { mobileService } = useServices();
  return (
    <HomePage>
      <StoreButtons />
      <HomeHero placements={home.heroContent} category="mobile homepage hero" />
      {children}
      {mobileService.isMobileApp() && <AppVersion />}
    </HomePage>
  );
});

export const PhoneHome = observer(function PhoneHome({ home }: HomeProps) {
  const services = useServices();
  // Both flags have to be read with their sense in mind: `buyItAgain` must be enabled to show,
  // while quick links show unless disabled.
  const { buyItAgain, disableQuickLinkCards } = services.config;
  return (
    <PhoneHomeLayout home={home}>
      {buyItAgain.enabled && <BuyItAgain at="top" layout="mobile-row" attributeAddToCartEvents />}
      {!disableQuickLinkCards && <QuickLinks />}
      {hasWaysToShop(services) && <TagLinks heading={texts.shopBy} />}
      <BelowFold>
        <PhoneBelowFold home={home} />
      </BelowFold>
    </PhoneHomeLayout>
  );
});
