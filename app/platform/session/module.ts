import type { FeatureModule } from '../../shell/services';
import { AnonymousIdService } from './anonymousIdService';
import { Api } from './api';
import { Auth } from './auth';
import { AuthModule } from './authModule';
import { RedirectService } from './redirectService';
import { watchSessionEnd } from './sessionEnd';
import { continuePrivateSession } from './sessionStart';
import { guardStates } from './stateGuard';

export const sessionModule: FeatureModule = {
  name: 'authServicesModule',
  services: {
    auth: (services) => new Auth(services),
    authModule: (services) => new AuthModule(services),
    redirectService: (services) => new RedirectService(services),
    anonymousIdService: (services) => new AnonymousIdService(services),
    api: (services) => new Api(services),
  },
  run(services) {
    continuePrivateSession(services);
    services.auth.start();
    services.redirectService.start();
    watchSessionEnd(services);
    guardStates(services);
  },
};
