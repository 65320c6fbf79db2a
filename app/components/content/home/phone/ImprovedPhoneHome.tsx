/*
 * Fills `PhoneHomeLayout` with list navigation, orders, repeat purchases, mixed banners and tags,
 * in this order. `home` is passed on whole or in part, so the parts fill in as its responses
 * arrive. Unlike `PhoneHome`, it renders its content directly instead of inside `BelowFold`.
 */
import { observer } from 'mobx-react-lite';
import { MobileAppPromotionBanner } from '../../../nav/appPromotion/MobileAppPromotionBanner';
import { BuyItAgain } from '../BuyItAgain';
import type { HomeProps } from '../HomePage';
import { texts } from '../texts';
import { ListNav } from './ListNav';
import { MixedBanners } from './MixedBanners';
import { PhoneHomeLayout } from './PhoneHome';
import { PhoneOrders } from './PhoneOrders';
import { TagLinks } from './TagLinks';

/** Home page for phones if `enableImprovedMobileHomeLayout` is set. */
export const ImprovedPhoneHome = observer(function ImprovedPhoneHome({ home }: HomeProps) {
  return (
    <PhoneHomeLayout home={home}>
      <ListNav />
      <PhoneOrders orders={home.orders} isImprovedLayout />
      <BuyItAgain layout="mobile-row" />
      <MixedBanners home={home} />
      <TagLinks heading={texts.waysToShop} />
      <MobileAppPromotionBanner />
    </PhoneHomeLayout>
  );
});
