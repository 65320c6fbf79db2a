/*
 * Renders the lower part of `PhoneHome`, from repeat purchases down to the app promotion. Banners
 * and collections are separate sections here, not mixed row by row.
 */
import { observer } from 'mobx-react-lite';
import { MobileAppPromotionBanner } from '../../../nav/appPromotion/MobileAppPromotionBanner';
import { BuyItAgain } from '../BuyItAgain';
import { HomeBanners } from '../HomeBanners';
import { HomeCollections } from '../HomeCollections';
import type { HomeProps } from '../HomePage';
import { texts } from '../texts';
import { ListNav } from './ListNav';
import { PhoneOrders } from './PhoneOrders';

export const PhoneBelowFold = observer(function PhoneBelowFold({ home }: HomeProps) {
  // The featured section is left out only for an empty list. While `bannerContent` is `undefined`,
  // the comparison with 0 still holds, so the heading and `HomeBanners` are already there before
  // the response.
  return (
    <>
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
      <MobileAppPromotionBanner />
    </>
  );
});
