import type { FeatureModule } from '../../../shell/services';
import { CellService } from './cellService';

export const cellLayoutModule: FeatureModule = {
  name: 'app.shared.cellImage',
  services: { cellService: (services) => new CellService(services) },
};
