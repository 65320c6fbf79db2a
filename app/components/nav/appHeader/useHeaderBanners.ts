import { useEffect, useState } from 'react';
import { useIsMobile } from '../../../shared/hooks/shopState';
import { useStoredState } from '../../../shared/hooks/useStoredState';
import type { Placement } from '../../../shared/records/placement';
import { type Services, useServices } from '../../../shell/services';
import { useAllOrders } from '../../account/orders/useAllOrders';
import { useSinglePlacementQuery } from '../../content/placements/placementQueries';
import { hasBannerContent, resolveBannerUrl } from '../frame/navState';

/** The membership's own banner, with its place among the others. */
interface MembershipBanner {
  banner: Placement;
  index: number;
}

/** What the retailer announces and the shopper hasn't closed. The last one is the one to show. */
export function useHeaderBanners() {
  const services = useServices();
  const prefix = useIsMobile() ? 'mobile_' : '';
  const { enableFreeDeliveryHeaderBanner } = services.config;
  const [closed, setClosed, isStored] = useStoredState<Placement['id'][]>('acknowledgedHeaderBanners', []);
  // While the list is written, it is known all the same.
  const [wasStored, setWasStored] = useState(false);
  if (isStored && !wasStored) setWasStored(true);
  const offer = useMembershipBanner(services);

  const { data: regular, isPending } = useSinglePlacementQuery(`${prefix}header_banner`);
  const { data: orders } = useAllOrders({ enabled: enableFreeDeliveryHeaderBanner });
  const isNewShopper = enableFreeDeliveryHeaderBanner && orders?.item_count === 0;
  const { data: free } = useSinglePlacementQuery(`free_delivery_${prefix}header_banner`, { enabled: isNewShopper });

  const items = [...((isNewShopper && free?.items) || []), ...(regular?.items ?? [])];
  return {
    banners: regular && wasStored ? selectVisibleBanners(items, closed, offer).map((one) => resolveBannerUrl(one, services)) : [],
    isLoading: isPending || !wasStored,
    close: (id: Placement['id']) => setClosed([...closed, id]),
  };
}

export function selectVisibleBanners(items: readonly Placement[], closed: readonly Placement['id'][], offer?: MembershipBanner) {
  const isOpen = ({ id }: Placement) => !closed.includes(id);
  const uniqueItems = items.filter(({ id }, index) => items.findIndex((other) => other.id === id) === index);
  const banners = uniqueItems.filter((one) => hasBannerContent(one) && isOpen(one));
  if (offer && isOpen(offer.banner)) banners.splice(offer.index, 0, offer.banner);
  return banners;
}

/** Its code comes to shops that have a membership. */
function useMembershipBanner(services: Services): MembershipBanner | undefined {
  const [code, setCode] = useState<typeof import('../../membership/express/banner')>();
  const isEnabled = services.express.isPlacementConfigEnabled('stickyHeader');
  useEffect(() => {
    if (isEnabled) import('../../membership/express/banner').then(setCode, () => {});
  }, [isEnabled]);
  const banner = code?.buildExpressHeaderBanner(services);
  return code && banner && { banner, index: code.bannerInsertionIndex(services) };
}
