/*
 * Merges the exports of two sibling modules into one service and registers it under a typed key of
 * `Services`.
 */
import type { FeatureModule } from '../../../shell/services';
import * as answers from './answers';
import * as configuration from './configuration';

/**
 * `answers` is spread last, so it wins if both export the same name.
 */
const configurableProductService = { ...configuration, ...answers };

declare module '../../../shell/services' {
  interface Services {
    configurableProductService: typeof configurableProductService;
  }
}

export const configurableProductModule: FeatureModule = {
  name: 'ConfigurableProductServiceModule',
  services: { configurableProductService: () => configurableProductService },
};
