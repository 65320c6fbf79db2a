import { observer } from 'mobx-react-lite';
import { loadActionsQuietly, lazyComponent } from '../../../shell/lazyLoading';
import { useServices } from '../../../shell/services';
import { HomeBanners } from './HomeBanners';
import { HomeHero } from './HomeHero';
import { HomePage, type HomeProps } from './HomePage';
import { BelowFold } from './BelowFold';
import { RecentOrders } from './RecentOrders';

const DesktopBelowFold = lazyComponent(() => loadActionsQuietly().then((code) => code.DesktopBelowFold));

export const DesktopHome = observer(function DesktopHome({ home }: HomeProps) {
  const { intent } = useServices().auth.getContext();
  return (
    <HomePage>
      <HomeHero placements={home.heroContent} category="homepage hero" />
      {intent !== 'instore' && <RecentOrders orders={home.orders} />}
      <HomeBanners placements={home.bannerContent} category="homepage banner" />
      <BelowFold>
        <DesktopBelowFold home={home} />
      </BelowFold>
    </HomePage>
  );
});
