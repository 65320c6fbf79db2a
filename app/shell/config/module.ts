import { LostCode } from '../page';
import type { FeatureModule, Services } from '../services';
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
    awaitLateConfig(services);
    sendDevelopmentAccess(services);
    showBuild(services);
  },
};

const FIRST_PAGES = /^(maintenance|main\.(home|403|404|503))/;

/** Other pages show with all settings and texts. */
function awaitLateConfig({ clientConfigService, rootScope, router }: Services) {
  router.transitionService.onStart({ to: (state) => !FIRST_PAGES.test(state?.name ?? '') }, () =>
    clientConfigService.fetchLateConfig().catch((failure) => {
      throw new LostCode(failure);
    }),
  );
  rootScope.on('firstAction', () => {
    clientConfigService.fetchLateConfig().catch(() => {});
  });
}
