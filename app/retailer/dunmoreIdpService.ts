import type { ExternalAuthService } from '../platform/session/auth';

declare module '../shell/services' {
  interface Services {
    dunmoreIdpService: DunmoreIdpService;
  }
}

/** The retailer's own pages, on which shoppers sign in and out. */
export class DunmoreIdpService implements ExternalAuthService {
  async init(_action: string): Promise<unknown> {
    return undefined;
  }
}
