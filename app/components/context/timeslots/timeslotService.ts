import type { Id } from '../../../shared/records/common';
import type { TimeslotEntry } from '../../../shared/records/store';
import type { ShoppingMode } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { getPreviewTimeslot, getTimeslots } from './timeslotRequests';

const RESERVING_PAGES = [
  'main.checkout.payment',
  'main.checkout.checkoutPage',
  'main.checkout.reservation.confirmation',
];

/** The times at which orders can be had. */
export class TimeslotService {
  constructor(private readonly services: Services) {}

  /** Nothing when they can't be had; never rejects. */
  async getTimeslots(type?: ShoppingMode | null, cartId?: Id, showError = true): Promise<TimeslotEntry[] | undefined> {
    return getTimeslots(this.services, type, cartId, showError);
  }

  /** The timeslot to show before one is chosen: the soonest that can be had. Never rejects. */
  async getPreviewTimeslot(cartId?: Id, showError?: boolean): Promise<TimeslotEntry | undefined> {
    return getPreviewTimeslot(this.services, cartId, showError);
  }

  areTimeslotsSelectableAtCheckoutOnly() {
    const { config, shoppingContextService } = this.services;
    const mode = shoppingContextService.getIntentFromContext();
    return Boolean(mode && config.shoppingContextProcess[mode]?.timeslotSelectionAtCheckoutOnly);
  }

  /** Whether a timeslot can be reserved where the shopper is. */
  areTimeslotsSelectable() {
    return (
      !this.areTimeslotsSelectableAtCheckoutOnly() ||
      RESERVING_PAGES.includes(this.services.router.globals.current.name ?? '')
    );
  }
}
