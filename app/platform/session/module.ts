/*
 * Registers the session services with the shell and starts them. `sessionModule` requires the
 * three small modules and adds `auth` and `authModule`; every service comes from a factory that
 * receives the services object. Control begins in the `run` functions: one starts the redirect
 * service, the other the session itself.
 */
import type { FeatureModule } from '../../shell/services';
import { AnonymousIdService } from './anonymousIdService';
import { Api } from './api';
import { Auth } from './auth';
import { AuthModule } from './authModule';
import { RedirectService } from './redirectService';
import { watchSessionEnd } from './sessionEnd';
import { continuePrivateSession } from './sessionStart';
import { guardStates } from './stateGuard';

const redirectModule: FeatureModule = {
  name: 'redirectServicesModule',
  services: { redirectService: (services) => new RedirectService(services) },
  run: ({ redirectService }) => redirectService.start(),
};

const anonymousIdModule: FeatureModule = {
  name: 'anonymousIdServicesModule',
  services: { anonymousIdService: (services) => new AnonymousIdService(services) },
};

const sharedRequestsModule: FeatureModule = {
  name: 'ApiServicesModule',
  services: { api: (services) => new Api(services) },
};

export const sessionModule: FeatureModule = {
  name: 'authServicesModule',
  requires: [redirectModule, anonymousIdModule, sharedRequestsModule],
  services: {
    auth: (services) => new Auth(services),
    authModule: (services) => new AuthModule(services),
  },
  run(services) {
    // Nothing here is awaited: the next steps run before asynchronous work of `auth.start` has
    // finished. A step that throws keeps the later ones from running.
    continuePrivateSession(services);
    services.auth.start();
    watchSessionEnd(services);
    guardStates(services);
  },
};
