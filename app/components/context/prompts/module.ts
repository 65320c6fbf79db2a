import type { FeatureModule } from '../../../shell/services';
import { FulfillmentNotAvailableModalService } from './fulfillmentNotAvailableModalService';

export const contextPromptsModule: FeatureModule = {
  name: 'fulfillmentNotAvailableModalModule',
  services: {
    fulfillmentNotAvailableModalService: (services) => new FulfillmentNotAvailableModalService(services),
  },
  widgets: {
    'react-fulfillment-not-available-modal': () =>
      import('./FulfillmentNotAvailableModal').then((code) => ({ default: code.FulfillmentNotAvailableWidget })),
  },
  run: ({ fulfillmentNotAvailableModalService }) => fulfillmentNotAvailableModalService.start(),
};
