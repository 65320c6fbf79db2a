import { useEffect, useState } from 'react';
import { useIsMobile } from '../../../shared/hooks/shopState';
import { useStoredState } from '../../../shared/hooks/useStoredState';
import type { Placement } from '../../../shared/records/placement';
import { type Services, useServices } from '../../../shell/services';
import { useAllOrders } from '../../account/orders/useAllOrders';
import { useSinglePlacementQuery } from '../../content/placements/placementQueries';
import { CLOSED_BANNERS_KEY, hasBannerContent, readBannerIds, resolveBannerUrl } from '../frame/navState';

/** The membership banner, with its index among the others. */
interface MembershipBanner {
  banner: Placement;
  index: number;
}

/** Returns the banners that were not closed. The last banner is shown first. */
export function useHeaderBanners() {
  const services = useServices();
  const prefix = useIsMobile() ? 'mobile_' : '';
  const { enableFreeDeliveryHeaderBanner } = services.config;
  const [stored, setStored, isStored] = useStoredState<unknown>(CLOSED_BANNERS_KEY, []);
  const closed = readBannerIds(stored);
  // `isStored` is false again during each write. The banners must not disappear then.
  const [wasStored, setWasStored] = useState(false);
  if (isStored && !wasStored) setWasStored(true);
  const offer = useMembershipBanner(services);

  const { data: regular, isPending } = useSinglePlacementQuery(`${prefix}header_banner`);
  const { data: orders } = useAllOrders({ enabled: enableFreeDeliveryHeaderBanner });
  const isNewShopper = enableFreeDeliveryHeaderBanner && orders?.item_count === 0;
  const { data: freeDelivery } = useSinglePlacementQuery(`free_delivery_${prefix}header_banner`, {
    enabled: isNewShopper,
  });

  const items = [...((isNewShopper && freeDelivery?.items) || []), ...(regular?.items ?? [])];
  return {
    banners:
      regular && wasStored
        ? selectVisibleBanners(items, closed, offer).map((banner) => resolveBannerUrl(banner, services))
        : [],
    isLoading: isPending || !wasStored,
    close: (id: Placement['id']) => setStored([...closed, id]),
  };
}

export function selectVisibleBanners(
  items: readonly Placement[],
  closed: readonly Placement['id'][],
  offer?: MembershipBanner,
) {
  const isOpen = ({ id }: Placement) => !closed.includes(id);
  const uniqueItems = items.filter(({ id }, index) => items.findIndex((other) => other.id === id) === index);
  const banners = uniqueItems.filter((banner) => hasBannerContent(banner) && isOpen(banner));
  if (offer && isOpen(offer.banner)) banners.splice(offer.index, 0, offer.banner);
  return banners;
}

/** Loads its chunk only if the membership is enabled. */
function useMembershipBanner(services: Services): MembershipBanner | undefined {
  const [code, setCode] = useState<typeof import('../../membership/express/banner')>();
  const isEnabled = services.express.isPlacementConfigEnabled('stickyHeader');
  useEffect(() => {
    if (isEnabled) import('../../membership/express/banner').then(setCode, () => {});
  }, [isEnabled]);
  const banner = code?.buildExpressHeaderBanner(services);
  return code && banner && { banner, index: code.bannerInsertionIndex(services) };
}
