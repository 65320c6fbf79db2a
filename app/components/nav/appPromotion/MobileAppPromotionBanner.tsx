import { observer } from 'mobx-react-lite';
import { fetchActions, later } from '../../../shell/later';
import { useServices } from '../../../shell/services';

const AppPromotion = later(() => fetchActions().then((code) => code.AppPromotion));

/** Invites shoppers with a phone to install the app, where the retailer has a picture for it. */
export const MobileAppPromotionBanner = observer(function MobileAppPromotionBanner() {
  const { config, mobileService } = useServices();
  const os = mobileService.getMobileOs();
  const link = os && config.appStoreLinks[os];
  const picture = os && config.mobileAppPromotionBannerImageUrl[os];
  const isShown = link && picture && mobileService.isMobile && !mobileService.isMobileApp();
  return isShown ? <AppPromotion link={link} picture={picture} /> : null;
});
