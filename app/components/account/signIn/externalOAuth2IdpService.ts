import type { ExternalAuthService } from '../../../platform/session/auth';

declare module '../../../shell/services' {
  interface Services {
    externalOAuth2IdpService: ExternalOAuth2IdpService;
  }
}

/** Any identity provider that speaks OAuth 2. */
export class ExternalOAuth2IdpService implements ExternalAuthService {
  async init(_action: string): Promise<unknown> {
    return undefined;
  }
}
