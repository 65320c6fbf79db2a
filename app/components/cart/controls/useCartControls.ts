import { addServices, type Services, useServices } from '../../../shell/services';
import { AddToCartService } from './addToCartService';
import { OrderWeightOptionsService } from './orderWeightOptions';

/** The services, with those that only the cart's buttons use: they come with the first button. */
export function useCartControls(): Services {
  const services = useServices();
  if (!('addToCartService' in services))
    addServices(services, {
      addToCartService: () => new AddToCartService(services),
      orderWeightOptionsService: () => new OrderWeightOptionsService(),
    });
  return services;
}
