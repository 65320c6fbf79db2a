/*
 * Registers `listPrintService` with a factory that passes the shared services to its constructor.
 */
import type { FeatureModule } from '../../../shell/services';
import { ListPrintService } from './listPrintService';

export const listPrintModule: FeatureModule = {
  name: 'ListPrintServicesModule',
  services: { listPrintService: (services) => new ListPrintService(services) },
};
