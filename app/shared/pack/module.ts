import type { FeatureModule } from '../../shell/services';
import { TitleService } from './titleService';

export const titleModule: FeatureModule = {
  name: 'titleServiceComponentModule',
  services: { titleService: (services) => new TitleService(services) },
  run: ({ titleService }) => titleService.start(),
};
