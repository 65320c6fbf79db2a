/*
 * Registers factories for the HTTP client and the services derived from it, and triggers native
 * requests on run.
 */
import type { FeatureModule } from '../../shell/services';
import { Http } from './http';

export const httpModule: FeatureModule = {
  name: 'restangularServicesModule',
  services: {
    http: (services) => new Http(services),
    httpRequest: ({ http }) => http.requestOn('httpRequest'),
    rest: ({ http }) => http.requestOn('rest'),
  },
  run: ({ http }) => void http.enableNativeHttp(),
};
