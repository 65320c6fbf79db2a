/*
 * Registers the storefront's message bus and the service that answers host pages. `run` puts the
 * bus class and the event types on `window`, so that scripts of a host page can create their own
 * instances and use the same names.
 */
import type { FeatureModule } from '../../shell/services';
import { EventType } from './eventType';
import { KovraComm } from './kovraComm';
import { KovraCommInterceptorService } from './kovraCommInterceptorService';
import { KovraCommService } from './kovraCommService';

const interceptorModule: FeatureModule = {
  name: 'KovraCommInterceptorServicesModule',
  services: { kovraCommInterceptorService: (services) => new KovraCommInterceptorService(services) },
};

export const kovraCommModule: FeatureModule = {
  name: 'kovraCommServicesModule',
  requires: [interceptorModule],
  services: { kovraCommService: (services) => new KovraCommService(services) },
  run() {
    Object.assign(window, { KovraComm, EventType });
  },
};
