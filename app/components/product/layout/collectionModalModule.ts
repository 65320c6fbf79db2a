/*
 * Registers the service that opens collection dialogs, constructed with the services it depends
 * on.
 */
import type { FeatureModule } from '../../../shell/services';
import { CollectionModal } from './collectionModal';

export const collectionModalModule: FeatureModule = {
  name: 'CollectionModalServiceModule',
  services: { collectionModal: (services) => new CollectionModal(services) },
};
