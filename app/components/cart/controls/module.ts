import type { FeatureModule } from '../../../shell/services';
import { AddToCartService } from './addToCartService';
import { OrderWeightOptionsService } from './orderWeightOptions';

export const cartControlsModule: FeatureModule = {
  name: 'app.shared.addToCartButton',
  services: {
    addToCartService: (services) => new AddToCartService(services),
    orderWeightOptionsService: () => new OrderWeightOptionsService(),
  },
  widgets: {
    'react-add-to-cart-button': () =>
      import('./AddToCartButton').then((code) => ({ default: code.ReactAddToCartButton })),
  },
  run: ({ addToCartService }) => addToCartService.start(),
};
