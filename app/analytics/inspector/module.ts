import { late } from '../../shell/late';
import type { FeatureModule } from '../../shell/services';
import { ErrorInspector } from './errorInspector';

const qualitricsModule: FeatureModule = {
  name: 'QualitricsServiceModule',
  services: { qualitricsService: late(() => import('./qualitricsService').then((code) => code.QualitricsService)) },
  run({ config, qualitricsService }) {
    if (config.qualitricsScript.enabled) qualitricsService.initQualitrics().catch(() => {});
  },
};

export const inspectorModule: FeatureModule = {
  name: 'errorInspectorServicesModule',
  requires: [qualitricsModule],
  services: { errorInspector: (services) => new ErrorInspector(services) },
  run: ({ errorInspector }) => errorInspector.start(),
};
