import type { Id } from '../../shared/records/common';
import type { User } from '../../shared/records/user';
import type { Services } from '../../shell/services';
import { buildQueryString, type PathPart, type Query } from '../http/path';

/** Where a shopper is sent on the maker's pages; the token is posted there. */
export interface HandOff {
  location: string;
  auth_token: string;
}

/** The token of a passed bot check and the site key that it belongs to. */
export interface BotCheck {
  token: string;
  siteKey: string;
}

/** What the server answers to a sign-in at an outside identity provider. */
export interface ExternalLogin {
  /** What the shopper has to do next. */
  action?: 'login' | 'registration' | 'link' | 'loyalty';
  social_email?: string;
  identifier_polytype?: string;
  user?: Pick<User, 'social_accounts'>;
  /** What the provider knows of the shopper. */
  user_reg_info?: { first_name?: string; last_name?: string; phone_number?: string };
  session_token?: string;
}

/** As a form sends it: a blank becomes "+". */
const asForm = (query: Query = {}) => buildQueryString(query).replaceAll('%20', '+');

/** The form, or whoever else asks, says what went wrong. */
const quiet = true;
/** Who is refused there is asked to sign in. */
const QUIET_FOR_GUESTS = [403];

/** The requests of authentication. */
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

  /** This device forgets the session, whatever the server answers. */
  logout() {
    const { http, sessionToken } = this.services;
    return http.request<unknown>('DELETE', ['auth'], { body: {}, quiet }).finally(() => sessionToken.removeToken());
  }

  register(body: object) {
    return this.services.http.request<Partial<User>>('PATCH', ['user', 'profile'], { body, quiet });
  }

  getOneCartBaseLink() {
    return this.services.http.request<unknown>('GET', ['trellisco', 'base']);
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

  /** The code begins with two letters that are no part of the id. */
  getCertifiedDeliveryRedirect(code: string, query?: Query) {
    return this.handOff(['trellisco', 'certified_delivery', code.slice(2)], { queryString: asForm(query) });
  }

  private handOff(path: PathPart[], body: object) {
    return this.services.http.request<HandOff>('POST', path, { body, quiet: QUIET_FOR_GUESTS });
  }
}
