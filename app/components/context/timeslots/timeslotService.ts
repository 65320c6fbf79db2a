import type { Id } from '../../../shared/records/common';
import type { TimeslotEntry } from '../../../shared/records/store';

declare module '../../../shell/services' {
  interface Services {
    timeslotService: TimeslotService;
  }
}

/** The times at which orders can be had. */
export class TimeslotService {
  /** Nothing when they can't be had; never rejects. */
  async getTimeslots(_type: string, _cartId?: Id, _showError = true): Promise<TimeslotEntry[] | undefined> {
    return undefined;
  }

  /** The timeslot to show before one is chosen; never rejects. */
  async getPreviewTimeslot(_cartId?: Id, _showError?: boolean): Promise<TimeslotEntry | undefined> {
    return undefined;
  }

  areTimeslotsSelectableAtCheckoutOnly() {
    return true;
  }

  /** Whether a timeslot can be reserved where the shopper is. */
  areTimeslotsSelectable() {
    return false;
  }
}
