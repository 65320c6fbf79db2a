import type { FeatureModule } from '../../../shell/services';
import { FulfillmentNotAvailableModalService } from './fulfillmentNotAvailableModalService';

export const contextPromptsModule: FeatureModule = {
  name: 'fulfillmentNotAvailableModalModule',
  services: {
    fulfillmentNotAvailableModalService: (services) => new FulfillmentNotAvailableModalService(services),
  },
  run: ({ fulfillmentNotAvailableModalService }) => fulfillmentNotAvailableModalService.start(),
};
