import type { Services } from '../../../shell/services';

const bannerKey = ({ auth }: Services) => auth.user?.store?.store_banner?.key ?? '';

/** Some retailers offer the ways to shop in the stores of a brand only. */
export const hasWaysToShop = (services: Services) => {
  const { multipleBanners, waysToShop } = services.config;
  return waysToShop.enabled || multipleBanners.enableModuleByBannerKey.waysToShop.includes(bannerKey(services));
};

/** The brand of the shopper's store, if it has a logo to show. */
export function getBannerWithLogo(services: Services) {
  const { enabled, banners } = services.config.multipleBanners;
  const banner = banners.find(({ bannerSlug }) => bannerSlug === bannerKey(services));
  return enabled && banner?.logoImageUrl ? banner.bannerSlug : undefined;
}
