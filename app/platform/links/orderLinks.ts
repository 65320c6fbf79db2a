import { actions } from '../../shell/later';
import type { Services } from '../../shell/services';

export const ORDER_PARAM = 'load-order';

/** A link to a placed order puts its goods into the cart and leads to the checkout. */
export function followOrderLinks(services: Services) {
  let loading: string | undefined;
  services.router.transitionService.onSuccess({}, (transition) => {
    const id: string | undefined = transition.params()[ORDER_PARAM];
    if (!id || id === loading) return;
    loading = id;
    // The end of a page change closes open windows: the order's open after it.
    transition.promise
      .then(() => actions(services))
      .then(({ loadOrder }) => loadOrder(services, id))
      .catch(() => {})
      .finally(() => {
        loading = undefined;
      });
  });
}
