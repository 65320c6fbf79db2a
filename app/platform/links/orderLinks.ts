import { loadActions } from '../../shell/lazyLoading';
import type { Services } from '../../shell/services';

export const ORDER_PARAM = 'load-order';

/** Adds the items of a placed order to the cart and opens the checkout, for links with `load-order`. */
export function handleOrderLinks(services: Services) {
  let loading: string | undefined;
  services.router.transitionService.onSuccess({}, (transition) => {
    const id: string | undefined = transition.params()[ORDER_PARAM];
    if (!id || id === loading) return;
    loading = id;
    // Opens the order's dialog after the navigation, whose end closes all dialogs.
    transition.promise
      .then(() => loadActions(services))
      .then(({ loadOrder }) => loadOrder(services, id))
      .catch(() => {})
      .finally(() => {
        loading = undefined;
      });
  });
}
