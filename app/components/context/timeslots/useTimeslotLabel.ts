import { useServices } from '../../../shell/services';
import { texts } from './texts';
import { getMainLabel } from './timeslotLabels';

/** The timeslot that the shopper has, or could have, as the navigation words it. For an `observer`. */
export function useTimeslotLabel(verboseLevel: 0 | 1) {
  const services = useServices();
  const { displayReservation } = services.reservationService;
  return getMainLabel(displayReservation, { verboseLevel, returnLabel: verboseLevel > 0 }, services);
}

/** The same for the header, with what stands before it. */
export function useReservationTimeslotContent() {
  const { previewTimeslot } = useServices().reservationService;
  return { prependText: previewTimeslot ? texts.timeslotAvailable : texts.on, bodyText: useTimeslotLabel(0) };
}
