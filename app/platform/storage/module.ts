/*
 * Registers the storage services by name as factories; `SessionToken` alone is handed the other
 * services, because it persists its token through `storage`.
 */
import type { FeatureModule } from '../../shell/services';
import { LegacyStorage } from './legacyStorage';
import { SessionToken } from './sessionToken';
import { AppStorage } from './storage';

export const storageModule: FeatureModule = {
  name: 'LocalStorageModule',
  services: {
    storage: () => new AppStorage(),
    legacyStorage: () => new LegacyStorage(),
    sessionToken: (services) => new SessionToken(services),
  },
};
