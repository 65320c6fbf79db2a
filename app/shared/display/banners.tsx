/*
 * Draws the marks of a store banner: a logo looked up by slug, and a coloured tag with an icon and
 * text. The tag comes from the configured banner whose `bannerSlug` equals the given key. Its text
 * is left out on phones, which show the icon alone.
 */
import { observer } from 'mobx-react-lite';
import { useServices } from '../../shell/services';
import { FontIcon } from '../kit/Icon';
import './banners.css';
import { texts } from './texts';

/** Logo of a store banner. */
export const BannerImage = observer(function BannerImage({ bannerSlug }: { bannerSlug: string }) {
  const { utilService } = useServices();
  // Without a logo, `undefined` leaves the `src` attribute out, and the slug remains as the
  // alternative text.
  return (
    <img className="banner-image" src={utilService.getLogoFromBannerSlug(bannerSlug) ?? undefined} alt={bannerSlug} />
  );
});

interface BannerTagsProps {
  bannerKey?: string;
  hasPickup: boolean;
  hasDelivery: boolean;
}

/** Tag of a store banner. Adds "Pickup only" or "Delivery only" if the store doesn't offer both. */
export const BannerTags = observer(function BannerTags({ bannerKey, hasPickup, hasDelivery }: BannerTagsProps) {
  const { config, mobileService } = useServices();
  const banner = config.multipleBanners.banners.find(({ bannerSlug }) => bannerSlug === bannerKey);
  // A key that matches no configured banner gives no tag at all.
  if (!banner) return null;
  // Shown only if the two flags differ, so `hasPickup` alone can decide: pickup without delivery
  // adds " - Pickup only". With both or neither, the text stands without a suffix.
  const only = hasPickup ? texts.pickupOnly : texts.deliveryOnly;
  return (
    <span className={banner.icon ? 'banner-tags' : 'banner-tags hide-empty'} style={{ backgroundColor: banner.color }}>
      {banner.icon && <FontIcon className={banner.icon} />}
      {banner.tagText && !mobileService.isMobile && (
        <span>
          {banner.tagText}
          {hasPickup !== hasDelivery && <i>{` - ${only}`}</i>}
        </span>
      )}
    </span>
  );
});
