import type { FeatureModule } from '../../../shell/services';
import { ContextSelectorButtonService } from './contextSelectorButtonService';

export const contextButtonsModule: FeatureModule = {
  name: 'contextSelectorButtonServiceModule',
  services: { contextSelectorButtonService: (services) => new ContextSelectorButtonService(services) },
  run: ({ contextSelectorButtonService }) => contextSelectorButtonService.start(),
};
