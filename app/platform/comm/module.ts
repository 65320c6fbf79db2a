import type { FeatureModule } from '../../shell/services';
import { EventType } from './eventType';
import { KovraComm } from './kovraComm';
import { KovraCommInterceptorService } from './kovraCommInterceptorService';
import { KovraCommService } from './kovraCommService';

export const kovraCommModule: FeatureModule = {
  name: 'kovraCommServicesModule',
  services: {
    kovraCommService: (services) => new KovraCommService(services),
    kovraCommInterceptorService: (services) => new KovraCommInterceptorService(services),
  },
  run() {
    Object.assign(window, { KovraComm, EventType });
  },
};
