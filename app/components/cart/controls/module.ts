import type { FeatureModule } from '../../../shell/services';
import { AddToCartService } from './addToCartService';
import { OrderWeightOptionsService } from './orderWeightOptions';

const addToCartServicesModule: FeatureModule = {
  name: 'addToCartServicesModule',
  services: { addToCartService: (services) => new AddToCartService(services) },
  run: ({ addToCartService }) => addToCartService.start(),
};

const orderWeightOptionsServiceModule: FeatureModule = {
  name: 'orderWeightOptionsServiceModule',
  services: { orderWeightOptionsService: () => new OrderWeightOptionsService() },
};

export const cartControlsModule: FeatureModule = {
  name: 'app.shared.addToCartButton',
  requires: [addToCartServicesModule, orderWeightOptionsServiceModule],
  widgets: {
    'react-add-to-cart-button': () =>
      import('./AddToCartButton').then((code) => ({ default: code.ReactAddToCartButton })),
  },
};
