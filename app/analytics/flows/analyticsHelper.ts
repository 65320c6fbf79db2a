import type { TimeslotEntry } from '../../shared/records/store';
import { createUuid } from '../../shared/util/createUuid';
import type { Services } from '../../shell/services';
import type { EventFields } from '../dispatcher/analyticsEvent';
import type { PayloadField, Sources } from './payloadFields';

/** In milliseconds: a stored flow id is used again if the flow starts within this time after a reload. */
const FLOW_RESTART_TIME = 500;
/** Milliseconds after which a stored flow id expires. */
const FLOW_ID_LIFETIME = 300_000;

/** Builds the payloads of named events and sends them. */
export class AnalyticsHelper {
  constructor(private readonly services: Services) {}

  /** Current values that payload fields are built from. */
  sources(): Sources {
    const { analytics: analyticsService, auth, cartService, reservationService } = this.services;
    return {
      analyticsService,
      cart: cartService.cart ?? null,
      user: auth.user ?? null,
      timeslot: reservationService.reservation?.timeslot ?? null,
    };
  }

  /** Returns `null` if a field lacks one of its sources. */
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

  /** Keeps a flow id that survives a reload. Returns a function that starts or ends the flow. */
  persistFlowId(key: string, get: () => string | null, set: (id: string | null) => void) {
    const { utilService } = this.services;
    let isActive = false;
    set(utilService.getExpiringValueFromStore<string>(key) ?? null);
    setTimeout(() => {
      if (!isActive) set(null);
    }, FLOW_RESTART_TIME);
    return (active: boolean) => {
      if (!active) set(null);
      else if (!get()) set(createUuid());
      utilService.setExpiringValueToStore(key, get(), FLOW_ID_LIFETIME);
      isActive = active;
    };
  }
}
