import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { HomeBanners } from './HomeBanners';
import { HomeHero } from './HomeHero';
import { HomePage, type HomeProps } from './HomePage';
import { PageRest } from './PageRest';
import { RecentOrders } from './RecentOrders';

const loadRest = () => import('./DesktopRest').then((code) => code.DesktopRest);

export const DesktopHome = observer(function DesktopHome({ home }: HomeProps) {
  const { intent } = useServices().auth.getContext();
  return (
    <HomePage>
      <HomeHero placements={home.heroContent} category="homepage hero" />
      {intent !== 'instore' && <RecentOrders orders={home.orders} />}
      <HomeBanners placements={home.bannerContent} category="homepage banner" />
      <PageRest load={loadRest} home={home} />
    </HomePage>
  );
});
