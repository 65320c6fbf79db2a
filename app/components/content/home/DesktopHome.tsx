import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { Quickshop } from '../../filters/tags/Quickshop';
import { Aisles } from './Aisles';
import { BuyItAgain } from './BuyItAgain';
import { HomeBanners } from './HomeBanners';
import { HomeCollections } from './HomeCollections';
import { HomeHero } from './HomeHero';
import { HomePage, type HomeProps } from './HomePage';
import { RecentOrders } from './RecentOrders';
import { hasWaysToShop } from './store';

export const DesktopHome = observer(function DesktopHome({ home }: HomeProps) {
  const services = useServices();
  const { intent } = services.auth.getContext();
  return (
    <HomePage>
      <HomeHero placements={home.heroContent} category="homepage hero" />
      {intent !== 'instore' && <RecentOrders orders={home.orders} />}
      <HomeBanners placements={home.bannerContent} category="homepage banner" />
      <BuyItAgain at="top" attributeAddToCartEvents />
      {hasWaysToShop(services) && <Quickshop />}
      <BuyItAgain at="bottom" attributeAddToCartEvents />
      <HomeCollections home={home} location="Desktop Homepage Collection" />
      {home.hasAllCollections ? <Aisles categories={home.categories} /> : <div className="home-rest" />}
    </HomePage>
  );
});
