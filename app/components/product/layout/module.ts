/*
 * Registers the service that packs cells into rows as `cellService`.
 */
import type { FeatureModule } from '../../../shell/services';
import { CellService } from './cellService';

export const cellLayoutModule: FeatureModule = {
  name: 'CellServiceModule',
  services: { cellService: (services) => new CellService(services) },
};
