import type { ExternalAuthService } from '../platform/session/auth';
import { fetchNeeded } from '../shell/late';
import type { Services } from '../shell/services';

declare module '../shell/services' {
  interface Services {
    dunmoreIdpService: DunmoreIdpService;
  }
}

/** The retailer's own pages, on which shoppers sign in and out. */
export class DunmoreIdpService implements ExternalAuthService {
  constructor(private readonly services: Services) {}

  async init(action: string): Promise<unknown> {
    const { openIdpPage } = await fetchNeeded(this.services, () => import('./openIdpPage'));
    return openIdpPage(this.services, action);
  }
}
