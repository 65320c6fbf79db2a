import type { Id } from '../../../shared/records/common';
import type { TimeslotEntry } from '../../../shared/records/store';

declare module '../../../shell/services' {
  interface Services {
    timeslotService: TimeslotService;
  }
}

/** The times at which orders can be had. */
export class TimeslotService {
  /** The timeslot to show before one is chosen; never rejects. */
  async getPreviewTimeslot(_cartId?: Id, _showError?: boolean): Promise<TimeslotEntry | undefined> {
    return undefined;
  }

  areTimeslotsSelectableAtCheckoutOnly() {
    return true;
  }
}
