import { observer } from 'mobx-react-lite';
import { loadActionsQuietly, lazyComponent } from '../../../shell/lazyLoading';
import { useServices } from '../../../shell/services';
import { HomeBanners } from './HomeBanners';
import { HomeHero } from './HomeHero';
import { HomePage, type HomeProps } from './HomePage';
import { PageRest } from './PageRest';
import { RecentOrders } from './RecentOrders';

const Rest = lazyComponent(() => loadActionsQuietly().then((code) => code.DesktopRest));

export const DesktopHome = observer(function DesktopHome({ home }: HomeProps) {
  const { intent } = useServices().auth.getContext();
  return (
    <HomePage>
      <HomeHero placements={home.heroContent} category="homepage hero" />
      {intent !== 'instore' && <RecentOrders orders={home.orders} />}
      <HomeBanners placements={home.bannerContent} category="homepage banner" />
      <PageRest>
        <Rest home={home} />
      </PageRest>
    </HomePage>
  );
});
