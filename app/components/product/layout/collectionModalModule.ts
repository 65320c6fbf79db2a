import type { FeatureModule } from '../../../shell/services';
import { CollectionModal } from './collectionModal';

export const collectionModalModule: FeatureModule = {
  name: 'app.shared.collectionModal',
  services: { collectionModal: (services) => new CollectionModal(services) },
};
