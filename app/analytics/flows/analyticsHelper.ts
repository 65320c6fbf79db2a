import type { TimeslotEntry } from '../../shared/records/store';
import { createUuid } from '../../shared/util/createUuid';
import type { Services } from '../../shell/services';
import type { EventFields } from '../dispatcher/analyticsEvent';
import type { PayloadField, Sources } from './payloadFields';

/** Builds and sends what the flows tell. */
export class AnalyticsHelper {
  constructor(private readonly services: Services) {}

  /** What the flows tell of, as it is now. */
  sources(): Sources {
    const { analytics: analyticsService, auth, cartService, reservationService } = this.services;
    return {
      analyticsService,
      cart: cartService.cart ?? null,
      user: auth.user ?? null,
      timeslot: reservationService.reservation?.timeslot ?? null,
    };
  }

  /** Null when something is missing that a field needs. */
  createPayload(sources: Sources = {}, fields: readonly PayloadField[] = []): EventFields | null {
    try {
      const payload = Object.assign({}, ...fields.map((make) => make(sources)));
      return 'success' in sources ? { ...payload, success: sources.success } : payload;
    } catch (error) {
      console.error(error);
      return null;
    }
  }

  logAnalytics(name: string, payload: EventFields | null, extra: EventFields = {}) {
    if (payload) this.services.analytics.logSegmentEvent(name, { ...payload, ...extra });
    else console.warn(`Empty analytics payload passed for ${name}`);
  }

  availabilityViewEvent(list: { items: TimeslotEntry[]; warehouse_location_id?: unknown; warehouse_id?: unknown }) {
    const { items, warehouse_id, warehouse_location_id } = list;
    const delivery_related = items.map(({ timeslot }) => ({
      delivery_fee: timeslot.shop_fee,
      available_ind: !timeslot.unavailable,
      delivery_option_name: timeslot.within_hours,
      delivery_option_id: timeslot.id,
    }));
    this.logAnalytics('availability.view', { delivery_related, warehouse_location_id, warehouse_id });
  }

  /**
   * An id for as long as something goes on, also over a reload of the page: it is taken up again when the same goes on
   * soon after, else forgotten. The function that comes back says whether it goes on.
   */
  persistentStateFactory(
    key: string,
    get: () => string | null,
    set: (id: string | null) => void,
    delay = 500,
    maxAge = 300_000,
  ) {
    const { utilService } = this.services;
    let isActive = false;
    set(utilService.getExpiringValueFromStore<string>(key) ?? null);
    setTimeout(() => {
      if (!isActive) set(null);
    }, delay);
    return (active: boolean) => {
      if (!active) set(null);
      else if (!get()) set(createUuid());
      utilService.setExpiringValueToStore(key, get(), maxAge);
      isActive = active;
    };
  }
}
