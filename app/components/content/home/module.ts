/*
 * Describes the home feature to the shell: the modules it requires and its two states. For
 * `main.home`, an async loader picks one of three layouts by device and config, and a
 * `HomeContent` is built from the transition's parameters. `main.home.loading` is a detour that
 * ends in `main.home` once its timer has fired.
 */
import type { Transition } from '@uirouter/react';
import { SCRIPT_LOADING_DELAY } from '../../../shell/bus/constants';
import { page } from '../../../shell/page';
import type { FeatureModule } from '../../../shell/services';
import { ordersModule } from '../../account/orders/module';
import { quickLinksModule } from '../../nav/quickLinks/module';
import { setMetaDescription } from '../seo/structuredData';
import { HomeContent } from './homeContent';

export const homeModule: FeatureModule = {
  name: 'app.component.homeModule',
  requires: [ordersModule, quickLinksModule],
  states: (services) => [
    {
      name: 'main.home',
      url: '/?collections',
      // It stays as it was laid out when it opened.
      ...page(
        async () => {
          if (!services.mobileService.isMobile) return (await import('./DesktopHome')).DesktopHome;
          // The late config is awaited before the layout is imported, so the page can't render
          // ahead of it. With `buyItAgain` enabled, `PhoneHome` has products right below the hero.
          // If neither flag is set, this wait is skipped.
          const { buyItAgain, enableImprovedMobileHomeLayout } = services.config;
          // Products may stand in the first window's height.
          if (enableImprovedMobileHomeLayout || buyItAgain.enabled)
            await services.clientConfigService.fetchLateConfig();
          if (!enableImprovedMobileHomeLayout) return (await import('./PhoneHome')).PhoneHome;
          return (await import('./NewerPhoneHome')).NewerPhoneHome;
        },
        { home: (transition: Transition) => new HomeContent(services, transition.params()) },
      ),
      onEnter() {
        const { home, metaTagDescription } = services.lang.values;
        void services.titleService.setTitle(home);
        setMetaDescription(metaTagDescription);
      },
    },
    {
      name: 'main.home.loading',
      url: 'script-loading',
      // A script of the retailer's may have to load first.
      redirectTo: async () => {
        // The ids that a script adds to the URL matter only with this flag; otherwise the timer is
        // 0.
        const isAwaited = services.config.allowPassingCollectionIDAsQueryParams.homepage;
        await new Promise((resolve) => setTimeout(resolve, isAwaited ? SCRIPT_LOADING_DELAY : 0));
        return { state: 'main.home', params: {} };
      },
    },
  ],
};
