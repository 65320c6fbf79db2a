/*
 * Picks the search that fits the shopping mode and configuration, and shows the banner chooser in
 * its place or below it. One `StoreSearch` is shared by both, so they work on the same search
 * state.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useServices } from '../../../shell/services';
import { BannerChooser } from './BannerChooser';
import { DeliverySearch } from './DeliverySearch';
import { StoreListView } from './StoreListView';
import { StoreMapView } from './StoreMapView';
import type { StageProps } from './selectorFrame';
import { StoreSearch } from './storeSearch';
import './StoreStage.css';

/** Stage for the store or, in delivery mode, the delivery address. */
export const StoreStage = observer(function StoreStage({ frame }: StageProps) {
  const services = useServices();
  const [search] = useState(() => new StoreSearch(services, frame));
  // The mode chosen in the selector counts first, then the intent of the saved context. If neither
  // exists, the shopper is sent to the mode selection and no banners are fetched.
  useEffect(() => {
    const { auth, shoppingContextService } = services;
    const isModeKnown = shoppingContextService.selectedFulfillmentType ?? auth.getContext().intent;
    if (!isModeKnown) frame.setShoppingSelectorStage('shoppingContext');
    else if (frame.shoppingSelectorStage === 'bannerSelector') void search.fetchBanners();
  }, [frame, search, services]);

  const isBannerStage = frame.shoppingSelectorStage === 'bannerSelector';
  const isDelivery = services.shoppingContextService.effectiveMode === 'delivery';
  const isMap = services.config.storeSelectorMode === 'map';
  // Delivery wins over the map setting, so `DeliverySearch` is used even if `storeSelectorMode` is
  // 'map'.
  const Search = isDelivery ? DeliverySearch : isMap ? StoreMapView : StoreListView;
  // Without a map, the search stays visible above the banners.
  const isSearching = !isBannerStage || (isDelivery && !isMap);
  return (
    <div className="store-stage">
      {isSearching && <Search frame={frame} search={search} />}
      {isBannerStage && <BannerChooser frame={frame} search={search} />}
    </div>
  );
});
