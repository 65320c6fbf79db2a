/*
 * Hands login and logout actions to `openIdpPage`, which is fetched through `loadActions` when an
 * action starts, and passes its result back to the caller.
 */
import type { ExternalAuthService } from '../platform/session/auth';
import { loadActions } from '../shell/lazyLoading';
import type { Services } from '../shell/services';

/** Login and logout on the retailer's own pages. */
export class DunmoreIdpService implements ExternalAuthService {
  constructor(private readonly services: Services) {}

  async init(action: string): Promise<unknown> {
    const { openIdpPage } = await loadActions(this.services);
    return openIdpPage(this.services, action);
  }
}
