/*
 * Declares the error inspector's feature module and the survey's, which the first one requires.
 * The survey's code is loaded on demand, and only if the configuration enables it.
 */
import { addServices, type FeatureModule } from '../../shell/services';
import { ErrorInspector } from './errorInspector';

const qualitricsModule: FeatureModule = {
  name: 'QualitricsServiceModule',
  run(services) {
    if (!services.config.qualitricsScript.enabled) return;
    // No shopper misses it.
    import('./qualitricsService').then(
      ({ QualitricsService }) => {
        // Can only be registered now, as the class arrives with the import.
        addServices(services, { qualitricsService: () => new QualitricsService(services) });
        services.qualitricsService.initQualitrics();
      },
      () => {},
    );
  },
};

export const inspectorModule: FeatureModule = {
  name: 'errorInspectorServicesModule',
  requires: [qualitricsModule],
  services: { errorInspector: (services) => new ErrorInspector(services) },
  run: ({ errorInspector }) => errorInspector.start(),
};
