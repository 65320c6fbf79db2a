import type { Services } from '../../../shell/services';
import { getMainLabel } from './timeslotLabels';

/** The timeslot that the shopper has, or could have, as the navigation words it. */
export function timeslotLabel({ config, lang, reservationService }: Services, verboseLevel: 0 | 1) {
  const { displayReservation, reservation } = reservationService;
  const format = reservation ? config.apiDateFormat : 'YYYY-MM-DD';
  return getMainLabel(displayReservation, { verboseLevel, returnLabel: verboseLevel > 0, format }, lang);
}

export function reservationTimeslotContent(services: Services) {
  const { lang, reservationService } = services;
  const { on, timeslotAvailable } = lang.values;
  return {
    prependText: reservationService.previewTimeslot ? timeslotAvailable : on,
    bodyText: timeslotLabel(services, 0),
  };
}
