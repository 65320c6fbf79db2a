/*
 * Sets up the catering mode. On start, `EComLightService` sets its mode and, if the feature is
 * enabled, begins to follow `auth` events. The service for the toggle event sits behind a dynamic
 * import, in a module that the exported one requires.
 */
import { type Late, lateService } from '../../../shell/late';
import type { FeatureModule } from '../../../shell/services';
import { EComLightService } from './eComLightService';
import type { ToggleEComLightService } from './toggleEComLightService';

declare module '../../../shell/services' {
  interface Services {
    toggleEComLightService: Late<ToggleEComLightService>;
  }
}

const toggleEComLightModule: FeatureModule = {
  name: 'toggleEComLightServicesModule',
  services: {
    toggleEComLightService: lateService(() =>
      import('./toggleEComLightService').then((code) => code.ToggleEComLightService),
    ),
  },
  run({ appEventBus, toggleEComLightService }) {
    // Rejections are dropped here because the event bus gets no promise to handle.
    appEventBus.on('toggle-catering-mode', () => {
      toggleEComLightService.toggleEComLightMode().catch(() => {});
    });
  },
};

export const lightModeModule: FeatureModule = {
  name: 'eComLightServiceModule',
  requires: [toggleEComLightModule],
  services: { eComLightService: (services) => new EComLightService(services) },
  run: ({ eComLightService }) => eComLightService.start(),
};
