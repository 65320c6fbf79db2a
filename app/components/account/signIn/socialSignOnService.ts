import type { ExternalLogin } from '../../../platform/session/authApi';
import type { Services } from '../../../shell/services';

declare module '../../../shell/services' {
  interface Services {
    socialSignOnService: SocialSignOnService;
  }
}

/** What the server is told of a sign-in at an outside provider. */
export interface ExternalLoginRequest {
  identifier_polytype: string;
  identifier_data: object;
  includes_access_token?: true;
}

/** Signs shoppers in through an outside identity provider. */
export class SocialSignOnService {
  constructor(readonly services: Services) {}

  /** Whether the phone app signs in through the provider's own plug-in. */
  shouldUseNativeSdk(_provider: string) {
    return false;
  }
  async handleSocialSignOn(_provider: string): Promise<unknown> {
    return undefined;
  }
  async handleSocialSignOnSuccess(_request: ExternalLoginRequest): Promise<void> {}
  async goToSocialLinkFlow(_login: ExternalLogin): Promise<{ linked: boolean }> {
    return { linked: false };
  }
}
