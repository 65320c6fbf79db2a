import { useServices } from '../../../shell/services';
import { texts } from './texts';
import { getMainLabel } from './timeslotLabels';

/** Returns the label of the reserved timeslot or the preview. Only for observer components. */
export function useTimeslotLabel(verboseLevel: 0 | 1) {
  const services = useServices();
  const { displayReservation } = services.reservationService;
  return getMainLabel(displayReservation, { verboseLevel, returnLabel: verboseLevel > 0 }, services);
}

/** Returns the label for the header with the text in front of it. */
export function useReservationTimeslotContent() {
  const { previewTimeslot } = useServices().reservationService;
  return { prependText: previewTimeslot ? texts.timeslotAvailable : texts.on, bodyText: useTimeslotLabel(0) };
}
