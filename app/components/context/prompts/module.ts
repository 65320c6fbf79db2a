/*
 * Registers the prompt with the shell in three ways: as a service, as a widget for markup and as a
 * listener on the app's event bus. The service and the component are behind dynamic imports, so
 * their code is loaded on demand.
 */
import { type Late, lateService } from '../../../shell/late';
import type { FeatureModule } from '../../../shell/services';
import type { FulfillmentNotAvailableModalService } from './fulfillmentNotAvailableModalService';

declare module '../../../shell/services' {
  interface Services {
    fulfillmentNotAvailableModalService: Late<FulfillmentNotAvailableModalService>;
  }
}

export const contextPromptsModule: FeatureModule = {
  name: 'fulfillmentNotAvailableModalModule',
  services: {
    fulfillmentNotAvailableModalService: lateService(() =>
      import('./fulfillmentNotAvailableModalService').then((code) => code.FulfillmentNotAvailableModalService),
    ),
  },
  widgets: {
    'react-fulfillment-not-available-modal': () =>
      import('./FulfillmentNotAvailableModal').then((code) => ({ default: code.FulfillmentNotAvailableWidget })),
  },
  run({ appEventBus, fulfillmentNotAvailableModalService }) {
    appEventBus.on('open-fulfillment-not-available-modal', () => {
      // Nobody waits for this dialog, so a rejection would otherwise go unhandled.
      fulfillmentNotAvailableModalService.open().catch(() => {});
    });
  },
};
