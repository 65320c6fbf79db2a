import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { Quickshop } from '../../filters/tags/Quickshop';
import { Aisles } from './Aisles';
import { BuyItAgain } from './BuyItAgain';
import { HomeBanners } from './HomeBanners';
import { HomeCollections } from './HomeCollections';
import { HomeHero } from './HomeHero';
import type { HomeContent } from './homeContent';
import { RecentOrders } from './RecentOrders';
import { hasWaysToShop } from './store';

export const DesktopHome = observer(function DesktopHome({ home }: { home: HomeContent }) {
  const services = useServices();
  const { intent } = services.auth.getContext();
  return (
    <>
      <HomeHero placements={home.heroContent} category="homepage hero" />
      {intent !== 'instore' && <RecentOrders orders={home.orders} />}
      <HomeBanners placements={home.bannerContent} category="homepage banner" />
      <BuyItAgain at="top" attributeAddToCartEvents />
      {hasWaysToShop(services) && <Quickshop />}
      <BuyItAgain at="bottom" attributeAddToCartEvents />
      <HomeCollections home={home} location="Desktop Homepage Collection" />
      {home.hasAllCollections ? <Aisles categories={home.categories} /> : <div className="home-rest" />}
    </>
  );
});
