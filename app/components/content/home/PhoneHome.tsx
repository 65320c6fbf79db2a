import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { useServices } from '../../../shell/services';
import { MobileAppPromotionBanner } from '../../nav/appPromotion/MobileAppPromotionBanner';
import { MobileListNav } from '../../nav/quickLinks/MobileListNav';
import { AppVersion } from './AppVersion';
import { BuyItAgain } from './BuyItAgain';
import { HomeBanners } from './HomeBanners';
import { HomeCollections } from './HomeCollections';
import { HomeHero } from './HomeHero';
import { HomePage, type HomeProps } from './HomePage';
import { PhoneOrders } from './PhoneOrders';
import { QuickLinks } from './QuickLinks';
import { StoreButtons } from './StoreButtons';
import { hasWaysToShop } from './store';
import { TagLinks } from './TagLinks';
import './PhoneHome.css';

/** What both of the phone's home pages begin and end with. */
export const PhoneFrame = observer(function PhoneFrame({ home, children }: HomeProps & { children: ReactNode }) {
  return (
    <HomePage>
      <StoreButtons />
      <HomeHero placements={home.heroContent} category="mobile homepage hero" />
      {children}
      <AppVersion />
      <MobileAppPromotionBanner />
    </HomePage>
  );
});

export const PhoneHome = observer(function PhoneHome({ home }: HomeProps) {
  const services = useServices();
  const { config, lang } = services;
  const { values: texts } = lang;
  return (
    <PhoneFrame home={home}>
      <BuyItAgain at="top" layout="mobile-row" attributeAddToCartEvents />
      {!config.disableQuickLinkCards && <QuickLinks />}
      {hasWaysToShop(services) && <TagLinks heading={texts.shopBy} />}
      <BuyItAgain at="bottom" layout="mobile-row" attributeAddToCartEvents />
      <ListNav />
      <PhoneOrders orders={home.orders} />
      {home.bannerContent?.length !== 0 && (
        <section className="home-featured">
          <h2>{texts.featured}</h2>
          <HomeBanners placements={home.bannerContent} category="mobile homepage banner" />
        </section>
      )}
      <HomeCollections home={home} location="Mobile Homepage Collection" layout="mobile-row" />
    </PhoneFrame>
  );
});

export const ListNav = observer(function ListNav() {
  const { appEventBus, cartService, rootScope, userService } = useServices();
  const actions: Record<string, () => void> = {
    loyalty: () => appEventBus.emit('open-loyalty-context'),
    openSideCart: () => rootScope.broadcast('sideCart', 'open'),
  };
  const card = userService.getLoyaltyCard();
  return (
    <MobileListNav
      cartCount={cartService.countItems()}
      loyaltyPoints={card ? card.points_balance : undefined}
      onItemClick={(_event, { event = '' }) => actions[event]?.()}
    />
  );
});
