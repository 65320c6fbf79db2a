import { late } from '../../shell/late';
import type { FeatureModule } from '../../shell/services';
import { EventType } from './eventType';
import { KovraComm } from './kovraComm';
import { KovraCommService } from './kovraCommService';

const interceptorModule: FeatureModule = {
  name: 'KovraCommInterceptorServicesModule',
  services: {
    kovraCommInterceptorService: late(() =>
      import('./kovraCommInterceptorService').then((code) => code.KovraCommInterceptorService),
    ),
  },
};

export const kovraCommModule: FeatureModule = {
  name: 'kovraCommServicesModule',
  requires: [interceptorModule],
  services: { kovraCommService: (services) => new KovraCommService(services) },
  run() {
    Object.assign(window, { KovraComm, EventType });
  },
};
