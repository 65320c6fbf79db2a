/*
 * Turns header button clicks that arrive on the app's event bus into an open shopping selector.
 * `start` has to run once before clicks have any effect; it subscribes the method that maps a
 * button to a stage. That method reads the services at the time of the click, so the current mode
 * and reservation count.
 */
import type { Services } from '../../../shell/services';
import type { ContextButton } from './ContextSelector';

const EVENT = 'context-selector-button-click';

/** Opens the stage of the shopping selector that belongs to a header button. */
export class ContextSelectorButtonService {
  constructor(private readonly services: Services) {}

  /** Removes other listeners first, so that a click opens only one dialog. */
  start() {
    const { appEventBus } = this.services;
    appEventBus.removeAllListeners(EVENT);
    // The bus passes an untyped value and the cast checks nothing, so the handler must cope with
    // unknown names.
    appEventBus.on(EVENT, (button) => this.triageSelectorButtonClicks(button as ContextButton));
  }

  triageSelectorButtonClicks(button: ContextButton) {
    const { auth, config, modalOptions, reservationService, shoppingSelectorService } = this.services;
    const stages = config.defaultSelectorService;
    const isDelivery = auth.getContext().intent === 'delivery';
    const stage = {
      icon: stages.desktopHomeIcon,
      context: stages.desktopHomeContext,
      store: isDelivery ? stages.desktopHomeDelivery : stages.desktopHomeStore,
      reservation: reservationService.displayReservation ? stages.desktopHomeReservation : 'timeslot',
    }[button];
    // An unknown button name finds no stage. Returning here leaves the modal options as they were.
    if (!stage) return;
    modalOptions.reset();
    const isNew = button === 'reservation' && !reservationService.displayReservation;
    void shoppingSelectorService.open(stage, undefined, isNew ? { showBackButton: false } : undefined);
  }
}
