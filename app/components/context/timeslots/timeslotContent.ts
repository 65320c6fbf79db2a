import { useOnDemand } from '../../../shared/display/onDemand';
import { useServices } from '../../../shell/services';

const loadLabels = () => import('./timeslotLabels').then((code) => code.getMainLabel);

/** Nothing until there is a timeslot, and the code that words it. */
function useLabel(verboseLevel: 0 | 1) {
  const { config, lang, reservationService } = useServices();
  const { displayReservation, reservation } = reservationService;
  const getMainLabel = useOnDemand(loadLabels, Boolean(displayReservation));
  const format = reservation ? config.apiDateFormat : 'YYYY-MM-DD';
  return (
    displayReservation &&
    getMainLabel?.(displayReservation, { verboseLevel, returnLabel: verboseLevel > 0, format }, lang)
  );
}

/** The timeslot that the shopper has, or could have, as the navigation words it. For an `observer`. */
export function useTimeslotLabel(verboseLevel: 0 | 1) {
  const { reserveATimeslot } = useServices().lang.values;
  return useLabel(verboseLevel) ?? reserveATimeslot;
}

export function useReservationTimeslotContent() {
  const { lang, reservationService } = useServices();
  const { on, reserveATimeslot, timeslotAvailable } = lang.values;
  const label = useLabel(0);
  return {
    prependText: label && reservationService.previewTimeslot ? timeslotAvailable : on,
    bodyText: label ?? reserveATimeslot,
  };
}
