import { EventType } from '../../../platform/comm/eventType';
import type { FeatureModule } from '../../../shell/services';
import { StoresService } from './storesService';

const loadAnswers = () => import('./hostAnswers');

export const storesModule: FeatureModule = {
  name: 'storeServicesModule',
  services: { storesService: (services) => new StoresService(services) },
  /** Host pages may ask for the stores. They are told nothing when there is no answer. */
  run(services) {
    const { kovraCommService } = services;
    kovraCommService.listen(EventType.GETSTORES, () =>
      loadAnswers()
        .then((code) => code.sendStores(services))
        .catch(() => {}),
    );
    kovraCommService.listen(EventType.GETSTORE, ({ data }) =>
      loadAnswers()
        .then((code) => code.sendStore(services, data.payload))
        .catch(() => {}),
    );
  },
};
