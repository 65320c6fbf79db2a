/*
 * Composes the desktop home page. Hero, orders and banners are rendered at once, while the rest is
 * wrapped in `BelowFold` and its code is loaded separately. The parts take their data from the one
 * `home` object.
 */
import { observer } from 'mobx-react-lite';
import { lazyComponent, loadActionsQuietly } from '../../../shell/lazyLoading';
import { useServices } from '../../../shell/services';
import { BelowFold } from './BelowFold';
import { HomeBanners } from './HomeBanners';
import { HomeHero } from './HomeHero';
import { HomePage, type HomeProps } from './HomePage';
import { RecentOrders } from './RecentOrders';

/**
 * `BelowFold` holds back its children at first, so this component isn't mounted before they are
 * needed.
 */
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
