import type { FeatureModule } from '../../shell/services';
import { ErrorInspector } from './errorInspector';
import { QualitricsService } from './qualitricsService';

export const inspectorModule: FeatureModule = {
  name: 'errorInspectorServicesModule',
  services: {
    errorInspector: (services) => new ErrorInspector(services),
    qualitricsService: (services) => new QualitricsService(services),
  },
  run({ config, errorInspector, qualitricsService }) {
    errorInspector.start();
    if (config.qualitricsScript.enabled) qualitricsService.initQualitrics();
  },
};
