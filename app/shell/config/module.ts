import type { FeatureModule } from '../services';
import { createLiveConfig, createStartConfig } from './config';
import { Lang } from './lang';

export const configModule: FeatureModule = {
  name: 'configServiceModule',
  services: {
    configConstants: () => createStartConfig(window),
    config: ({ configConstants }) => createLiveConfig(configConstants),
    theme: ({ configConstants }) => configConstants.theme,
    lang: (services) => new Lang(services),
  },
};
