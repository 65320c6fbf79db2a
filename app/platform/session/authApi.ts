import type { Id } from '../../shared/records/common';
import type { User } from '../../shared/records/user';
import type { Services } from '../../shell/services';
import { buildQueryString, type PathPart, type Query } from '../http/path';

/** URL of a hosted checkout page and the token to post to it. */
export interface HandOff {
  location: string;
  auth_token: string;
}

/** Token of a passed reCAPTCHA and its site key. */
export interface BotCheck {
  token: string;
  siteKey: string;
}

/** Response to a login at an external identity provider. */
export interface ExternalLogin {
  /** The next step of the login. */
  action?: 'login' | 'registration' | 'link' | 'loyalty';
  social_email?: string;
  identifier_polytype?: string;
  user?: Pick<User, 'social_accounts'>;
  /** Data from the provider to prefill the registration. */
  user_reg_info?: { first_name?: string; last_name?: string; phone_number?: string };
  session_token?: string;
}

/** Encodes like an HTML form: a space becomes "+". */
const asForm = (query: Query = {}) => buildQueryString(query).replaceAll('%20', '+');

/** The caller shows errors. */
const quiet = true;
/** The caller opens the login after a 403. */
const QUIET_FOR_GUESTS = [403];

export class AuthApi {
  constructor(private readonly services: Services) {}

  login(identifier: string, password: string, socialAccount?: object, recaptcha?: BotCheck) {
    return this.services.http.request<{ session_token?: string }>('POST', ['auth', 'jwt'], {
      body: { identifier, password, recaptcha, ...(socialAccount && { social_account: socialAccount }) },
      quiet,
    });
  }

  loginExternal(body: object) {
    return this.services.http.request<ExternalLogin>('POST', ['auth', 'external'], { body, quiet });
  }

  linkAccount(body: object) {
    return this.services.http.request<unknown>('POST', ['auth', 'link_account'], { body, quiet });
  }

  getExternalAuthUrl(query: { identifier_polytype: string }) {
    return this.services.http.request<{ identifier_url: string }>('GET', ['auth', 'external'], {
      query,
      needs: 'identifier_url',
      quiet,
    });
  }

  /** Removes the stored token even if the request fails. */
  logout() {
    const { http, sessionToken } = this.services;
    return http.request<unknown>('DELETE', ['auth'], { body: {}, quiet }).finally(() => sessionToken.removeToken());
  }

  getOneCartCheckoutRedirect() {
    return this.handOff(['trellisco', 'checkout'], {});
  }

  getOneCartCheckoutAppBundle() {
    const path = ['trellisco', 'checkout', 'app_bundle'];
    return this.services.http.request<{ assetPaths: Record<string, string> | string[] }>('GET', path, {
      needs: 'assetPaths',
      quiet,
    });
  }

  getOneCartSignoutLink() {
    return this.services.http.request<{ location: string }>('GET', ['trellisco', 'signout-info'], { quiet });
  }

  getOneCartOrderRedirect(id: Id, query?: Query, orderReference = '') {
    return this.handOff(['trellisco', 'orders', id], { queryString: asForm(query), orderReference });
  }

  /** `code` is the id after a prefix of two letters. */
  getCertifiedDeliveryRedirect(code: string, query?: Query) {
    return this.handOff(['trellisco', 'certified_delivery', code.slice(2)], { queryString: asForm(query) });
  }

  private handOff(path: PathPart[], body: object) {
    return this.services.http.request<HandOff>('POST', path, { body, quiet: QUIET_FOR_GUESTS, waitsForRetry: true });
  }
}
