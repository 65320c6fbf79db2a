import type { FeatureModule } from '../../shell/services';
import { ErrorInspector } from './errorInspector';
import { QualitricsService } from './qualitricsService';

const qualitricsModule: FeatureModule = {
  name: 'QualitricsServiceModule',
  services: { qualitricsService: (services) => new QualitricsService(services) },
  run({ config, qualitricsService }) {
    if (config.qualitricsScript.enabled) qualitricsService.initQualitrics();
  },
};

export const inspectorModule: FeatureModule = {
  name: 'errorInspectorServicesModule',
  requires: [qualitricsModule],
  services: { errorInspector: (services) => new ErrorInspector(services) },
  run: ({ errorInspector }) => errorInspector.start(),
};
