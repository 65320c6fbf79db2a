import type { Services } from '../../../shell/services';

const bannerKey = ({ auth }: Services) => auth.user?.store?.store_banner?.key ?? '';

/** True if the "ways to shop" module is enabled, in general or for the banner of the current store. */
export const hasWaysToShop = (services: Services) => {
  const { multipleBanners, waysToShop } = services.config;
  return waysToShop.enabled || multipleBanners.enableModuleByBannerKey.waysToShop.includes(bannerKey(services));
};

/** Returns the banner slug of the current store if that banner has a logo. */
export function getBannerWithLogo(services: Services) {
  const { enabled, banners } = services.config.multipleBanners;
  const banner = banners.find(({ bannerSlug }) => bannerSlug === bannerKey(services));
  return enabled && banner?.logoImageUrl ? banner.bannerSlug : undefined;
}
