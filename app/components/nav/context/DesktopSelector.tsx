/*
 * Connects the context selector to the shop's state: it supplies the time slot, the banner logo
 * and the locked state, and turns clicks into steps of the shopping selector.
 */
import { observer } from 'mobx-react-lite';
import { useServices } from '../../../shell/services';
import { ContextSelector } from '../../context/buttons/ContextSelector';
import { openSelectorStage } from '../../context/buttons/openSelectorStage';
import { useReservationTimeslotContent } from '../../context/timeslots/useTimeslotLabel';

/** Buttons for shopping mode, store and time slot. Each opens the matching step of the shopping selector. */
export const DesktopSelector = observer(function DesktopSelector() {
  const services = useServices();
  const { auth, config, rootScope, utilService } = services;
  // The key stays undefined if multiple banners are off or the store has none. The selector then
  // gets no image URL.
  const banner = config.multipleBanners.enabled ? auth.user?.store?.store_banner?.key : undefined;
  return (
    <ContextSelector
      onContextButtonClick={(button) => openSelectorStage(services, button)}
      reservationTimeslotButtonContent={useReservationTimeslotContent()}
      bannerImageUrl={(banner && utilService.getLogoFromBannerSlug(banner)) || undefined}
      isDisabled={rootScope.modifyingTrelliscoOrder || rootScope.modifyingOrder}
    />
  );
});
