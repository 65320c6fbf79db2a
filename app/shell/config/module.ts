/*
 * Registers the configuration services and makes page changes wait for late settings. `config` and
 * `theme` both derive from `configConstants`, which is built from `window`; `run` then needs the
 * finished services.
 */
import { LostCode } from '../page';
import { fetchOnAction } from '../parts';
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

/**
 * Anchored at the start only, so child states match too. These pages must open without the late
 * settings, since they may be shown precisely because loading failed.
 */
const ERROR_PAGES = /^(maintenance|main\.(403|404|503))/;

/** Pages show with all settings and texts, but for those that tell of failures, and the home page when it is the first. */
function awaitLateConfig(services: Services) {
  const { clientConfigService, router } = services;
  router.transitionService.onStart({ to: (state) => !ERROR_PAGES.test(state?.name ?? '') }, async (transition) => {
    // The state before the very first transition has an empty name.
    const isFirst = !transition.from().name;
    if (isFirst && transition.to().name?.startsWith('main.home')) return;
    await clientConfigService.fetchLateConfig().catch((failure) => {
      // Rejecting in the hook stops the transition, so the page doesn't open with settings
      // missing.
      throw new LostCode(failure);
    });
  });
  fetchOnAction(services, () => clientConfigService.fetchLateConfig());
}
