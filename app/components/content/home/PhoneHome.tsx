import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { MobileAppPromotionBanner } from '../../nav/appPromotion/MobileAppPromotionBanner';
import { MobileListNav } from '../../nav/quickLinks/MobileListNav';
import { AppVersion } from './AppVersion';
import { BuyItAgain } from './BuyItAgain';
import { HomeBanners } from './HomeBanners';
import { HomeCollections } from './HomeCollections';
import { HomeHero } from './HomeHero';
import { HomePage, type HomeProps } from './HomePage';
import { MixedBanners } from './MixedBanners';
import { PhoneOrders } from './PhoneOrders';
import { QuickLinks } from './QuickLinks';
import { StoreButtons } from './StoreButtons';
import { hasWaysToShop } from './store';
import { TagLinks } from './TagLinks';
import './PhoneHome.css';

export function PhoneHome({ home }: HomeProps) {
  const { enableImprovedMobileHomeLayout } = useServices().config;
  return (
    <HomePage>
      <StoreButtons />
      <Hero home={home} />
      {enableImprovedMobileHomeLayout ? <NewerLayout home={home} /> : <Layout home={home} />}
      <AppVersion />
      <MobileAppPromotionBanner />
    </HomePage>
  );
}

const Hero = observer(({ home }: HomeProps) => (
  <HomeHero placements={home.heroContent} category="mobile homepage hero" />
));

const Layout = observer(function Layout({ home }: HomeProps) {
  const services = useServices();
  const { config, lang } = services;
  const { values: texts } = lang;
  return (
    <>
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
    </>
  );
});

const NewerLayout = observer(function NewerLayout({ home }: HomeProps) {
  const { lang } = useServices();
  return (
    <>
      <ListNav />
      <PhoneOrders orders={home.orders} isNewer />
      <BuyItAgain layout="mobile-row" />
      <MixedBanners home={home} />
      <TagLinks heading={lang.values.waysToShop} />
    </>
  );
});

const ListNav = observer(function ListNav() {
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
