/*
 * Lists the lower parts of the phone's home page, from the purchases down to the collections, in a
 * module that is imported on demand. Orders, banners and collections come from `home`. The
 * featured section is dropped only if the banners are known to be empty; while they are undefined,
 * its heading and the placeholders are shown.
 */
import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { BuyItAgain } from './BuyItAgain';
import { HomeBanners } from './HomeBanners';
import { HomeCollections } from './HomeCollections';
import type { HomeProps } from './HomePage';
import { ListNav } from './ListNav';
import { PhoneOrders } from './PhoneOrders';

export const PhoneRest = observer(function PhoneRest({ home }: HomeProps) {
  const { lang } = useServices();
  return (
    <>
      <BuyItAgain at="bottom" layout="mobile-row" attributeAddToCartEvents />
      <ListNav />
      <PhoneOrders orders={home.orders} />
      {home.bannerContent?.length !== 0 && (
        <section className="home-featured">
          <h2>{lang.values.featured}</h2>
          <HomeBanners placements={home.bannerContent} category="mobile homepage banner" />
        </section>
      )}
      <HomeCollections home={home} location="Mobile Homepage Collection" layout="mobile-row" />
    </>
  );
});
