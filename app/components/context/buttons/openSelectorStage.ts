/*
 * Chooses the stage of the shopping selector for a clicked header button and opens it without
 * waiting for the shopper to finish. Stage names come from the configuration, and the current
 * context and reservation decide between variants.
 */
import type { Services } from '../../../shell/services';
import type { ContextButton } from './ContextSelector';

/** Opens the stage of the shopping selector that belongs to a header button. */
export function openSelectorStage(services: Services, button: ContextButton) {
  const { auth, config, modalOptions, reservationService, shoppingSelectorService } = services;
  const stages = config.defaultSelectorService;
  const isDelivery = auth.getContext().intent === 'delivery';
  // With intent 'delivery' the 'store' button leads to the delivery stage, as it shows the address
  // then. Without a reservation the 'reservation' button skips the configured stage and goes to
  // 'timeslot'.
  const stage = {
    icon: stages.desktopHomeIcon,
    context: stages.desktopHomeContext,
    store: isDelivery ? stages.desktopHomeDelivery : stages.desktopHomeStore,
    reservation: reservationService.displayReservation ? stages.desktopHomeReservation : 'timeslot',
  }[button];
  // Resets before opening, so that options left by an earlier dialog don't carry over.
  modalOptions.reset();
  const isNew = button === 'reservation' && !reservationService.displayReservation;
  void shoppingSelectorService.open(stage, undefined, isNew ? { showBackButton: false } : undefined);
}
