import { showNotFound } from '../../../shell/page';
import type { Services } from '../../../shell/services';

/**
 * The page that is entered shows what the store doesn't have. Who has followed no link, but chosen another store on that
 * page, sees the new one's departments.
 */
export function handleMissingItem(services: Services) {
  const { globals, stateService } = services.router;
  const change = globals.transition ?? globals.successfulTransitions.peekTail();
  const isEnteredAgain = change?.options().reload && change.from() === change.to();
  if (!isEnteredAgain) return showNotFound(services);
  void stateService.go('main.shop.categories', {}, { inherit: false, location: 'replace' });
}
