/*
 * Registers the reservation service and starts its listeners, reactions and expiry timer when the
 * module runs.
 */
import type { FeatureModule } from '../../../shell/services';
import { ReservationService } from './reservationService';

export const reservationModule: FeatureModule = {
  name: 'ReservationServicesModule',
  services: { reservationService: (services) => new ReservationService(services) },
  run: ({ reservationService }) => reservationService.start(),
};
