/*
 * Puts navigation, orders and repeat purchases above the alternating banners and collections, with
 * tag links and the app promotion at the end. The frame and the children get the same `home`, so
 * they share one set of responses. `isNewer` is passed to the orders alone; the other parts take
 * no layout flag.
 */
import { observer } from 'mobx-react-lite';
import { MobileAppPromotionBanner } from '../../../nav/appPromotion/MobileAppPromotionBanner';
import { BuyItAgain } from '../BuyItAgain';
import type { HomeProps } from '../HomePage';
import { texts } from '../texts';
import { ListNav } from './ListNav';
import { MixedBanners } from './MixedBanners';
import { PhoneFrame } from './PhoneHome';
import { PhoneOrders } from './PhoneOrders';
import { TagLinks } from './TagLinks';

/** The phone's home page with banners and collections in turn. */
export const NewerPhoneHome = observer(function NewerPhoneHome({ home }: HomeProps) {
  return (
    <PhoneFrame home={home}>
      <ListNav />
      <PhoneOrders orders={home.orders} isNewer />
      <BuyItAgain layout="mobile-row" />
      <MixedBanners home={home} />
      <TagLinks heading={texts.waysToShop} />
      <MobileAppPromotionBanner />
    </PhoneFrame>
  );
});
