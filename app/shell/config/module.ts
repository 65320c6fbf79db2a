import type { FeatureModule } from '../services';
import { ClientConfigService } from './clientConfigService';
import { createLiveConfig, createStartConfig } from './config';
import { Lang } from './lang';

export const configModule: FeatureModule = {
  name: 'configServiceModule',
  services: {
    configConstants: () => createStartConfig(window),
    config: ({ configConstants }) => createLiveConfig(configConstants),
    theme: ({ configConstants }) => configConstants.theme,
    clientConfigService: () => new ClientConfigService(),
    lang: (services) => new Lang(services),
  },
};
