import type { FeatureModule } from '../services';
import { ClientConfigService } from './clientConfigService';
import { createLiveConfig, createStartConfig } from './config';
import { sendDevelopmentAccess, showBuild } from './debug';
import { Lang } from './lang';

export const configModule: FeatureModule = {
  name: 'configServiceModule',
  services: {
    configConstants: () => createStartConfig(window),
    config: ({ configConstants }) => createLiveConfig(configConstants),
    theme: ({ configConstants }) => configConstants.theme,
    clientConfigService: (services) => new ClientConfigService(services),
    lang: (services) => new Lang(services),
  },
  run(services) {
    services.clientConfigService.start();
    sendDevelopmentAccess(services);
    showBuild(services);
  },
};
