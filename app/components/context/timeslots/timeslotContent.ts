import { useServices } from '../../../shell/services';
import { texts } from './texts';
import { getMainLabel } from './timeslotLabels';

/** Nothing until there is a timeslot. */
function useLabel(verboseLevel: 0 | 1) {
  const { config, lang, reservationService } = useServices();
  const { displayReservation, reservation } = reservationService;
  const format = reservation ? config.apiDateFormat : 'YYYY-MM-DD';
  return (
    displayReservation &&
    getMainLabel(displayReservation, { verboseLevel, returnLabel: verboseLevel > 0, format }, lang)
  );
}

/** The timeslot that the shopper has, or could have, as the navigation words it. For an `observer`. */
export function useTimeslotLabel(verboseLevel: 0 | 1) {
  const { reserveATimeslot } = texts;
  return useLabel(verboseLevel) ?? reserveATimeslot;
}

export function useReservationTimeslotContent() {
  const { reservationService } = useServices();
  const { on, reserveATimeslot, timeslotAvailable } = texts;
  const label = useLabel(0);
  return {
    prependText: label && reservationService.previewTimeslot ? timeslotAvailable : on,
    bodyText: label ?? reserveATimeslot,
  };
}
