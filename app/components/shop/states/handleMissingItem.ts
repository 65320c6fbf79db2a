import { showNotFound } from '../../../shell/page';
import type { Services } from '../../../shell/services';

/**
 * For pages whose category or collection doesn't exist at the current store. Shows the "not found" page or, after a
 * change of store on the same page, the departments.
 */
export function handleMissingItem(services: Services) {
  const { globals, stateService } = services.router;
  const transition = globals.transition ?? globals.successfulTransitions.peekTail();
  const isReload = transition?.options().reload && transition.from() === transition.to();
  if (!isReload) return showNotFound(services);
  void stateService.go('main.shop.categories', {}, { inherit: false, location: 'replace' });
}
