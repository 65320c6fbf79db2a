import { useOnDemand } from '../../../shared/display/onDemand';
import { useServices } from '../../../shell/services';

const loadLabels = () => import('./timeslotLabels').then((code) => code.getMainLabel);

/** The timeslot that the shopper has, or could have, as the navigation words it. For an `observer`. */
export function useTimeslotLabel(verboseLevel: 0 | 1) {
  const { config, lang, reservationService } = useServices();
  const { displayReservation, reservation } = reservationService;
  const getMainLabel = useOnDemand(loadLabels, Boolean(displayReservation));
  if (!displayReservation) return lang.values.reserveATimeslot;
  const format = reservation ? config.apiDateFormat : 'YYYY-MM-DD';
  return getMainLabel?.(displayReservation, { verboseLevel, returnLabel: verboseLevel > 0, format }, lang) ?? '';
}

export function useReservationTimeslotContent() {
  const { lang, reservationService } = useServices();
  const { on, timeslotAvailable } = lang.values;
  return { prependText: reservationService.previewTimeslot ? timeslotAvailable : on, bodyText: useTimeslotLabel(0) };
}
