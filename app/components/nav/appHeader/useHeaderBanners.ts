import { useEffect, useState } from 'react';
import { useIsMobile } from '../../../shared/hooks/shopState';
import { useStoredState } from '../../../shared/hooks/useStoredState';
import type { Placement } from '../../../shared/records/placement';
import { type Services, useServices } from '../../../shell/services';
import { useAllOrders } from '../../account/orders/useAllOrders';
import { useSinglePlacementQuery } from '../../content/placements/placementQueries';
import { isShowable, withAddress } from '../frame/navState';

/** The membership's own banner, with its place among the others. */
interface Offer {
  banner: Placement;
  at: number;
}

/** What the retailer announces and the shopper hasn't closed. The last one is the one to show. */
export function useHeaderBanners() {
  const services = useServices();
  const prefix = useIsMobile() ? 'mobile_' : '';
  const { enableFreeDeliveryHeaderBanner } = services.config;
  const [closed, setClosed, isStored] = useStoredState<Placement['id'][]>('acknowledgedHeaderBanners', []);
  // While the list is written, it is known all the same.
  const [isKnown, setKnown] = useState(false);
  if (isStored && !isKnown) setKnown(true);
  const offer = useMembershipOffer(services);

  const { data: regular, isPending } = useSinglePlacementQuery(`${prefix}header_banner`);
  const { data: orders } = useAllOrders({ enabled: enableFreeDeliveryHeaderBanner });
  const isNew = enableFreeDeliveryHeaderBanner && orders?.item_count === 0;
  const { data: free } = useSinglePlacementQuery(`free_delivery_${prefix}header_banner`, { enabled: isNew });

  const items = [...((isNew && free?.items) || []), ...(regular?.items ?? [])];
  return {
    banners: regular && isKnown ? chooseBanners(items, closed, offer).map((one) => withAddress(one, services)) : [],
    isComing: isPending || !isKnown,
    close: (id: Placement['id']) => setClosed([...closed, id]),
  };
}

export function chooseBanners(items: readonly Placement[], closed: readonly Placement['id'][], offer?: Offer) {
  const isOpen = ({ id }: Placement) => !closed.includes(id);
  const once = items.filter(({ id }, index) => items.findIndex((other) => other.id === id) === index);
  const banners = once.filter((one) => isShowable(one) && isOpen(one));
  if (offer && isOpen(offer.banner)) banners.splice(offer.at, 0, offer.banner);
  return banners;
}

/** Its code comes to shops that have a membership. */
function useMembershipOffer(services: Services): Offer | undefined {
  const [code, setCode] = useState<typeof import('../../membership/express/banner')>();
  const isOn = services.express.isPlacementConfigEnabled('stickyHeader');
  useEffect(() => {
    if (isOn) import('../../membership/express/banner').then(setCode, () => {});
  }, [isOn]);
  const banner = code?.buildExpressHeaderBanner(services);
  return code && banner && { banner, at: code.bannerInsertionIndex(services) };
}
