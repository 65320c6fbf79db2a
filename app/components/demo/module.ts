/*
 * Registers the demo routes as a feature module whose page components are loaded by dynamic
 * import.
 */
import type { ComponentType } from 'react';
import { viewLibraryRoutes } from '../../shell/demoRoutes';
import { page } from '../../shell/page';
import type { FeatureModule, Services } from '../../shell/services';

/**
 * The key type comes from the route list, so each path in that type needs a loader here.
 */
const pages: Record<(typeof viewLibraryRoutes)[number]['path'], () => Promise<ComponentType>> = {
  '/__react-home': () => import('./DemoHomePage').then((code) => code.DemoHomePage),
  '/__react-test': () => import('./DemoTestPage').then((code) => code.DemoTestPage),
};

export const demoModule: FeatureModule = {
  name: 'viewLibraryRoutes',
  // `below` also accepts deeper paths: `/__react-home/a` matches, `/__react-homes` doesn't.
  states: (services: Services) =>
    viewLibraryRoutes.map(({ path, pageTitleKey }) => ({
      name: path.slice(1),
      url: `${path}{below:(?:/.*)?}`,
      ...page(pages[path], {}, 'react@'),
      onEnter: () => void services.titleService.setTitle(services.lang.values[pageTitleKey]),
    })),
};
