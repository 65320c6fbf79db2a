import type { Id } from '../../shared/records/common';
import type { User } from '../../shared/records/user';
import type { Services } from '../../shell/services';
import { buildQueryString, type Query } from '../http/path';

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
  session_token?: string;
}

/** As a form sends it: a blank becomes "+". */
const asForm = (query: Query = {}) => buildQueryString(query).replaceAll('%20', '+');

/** The requests of authentication. */
export class AuthApi {
  constructor(private readonly services: Services) {}

  login(identifier: string, password: string, socialAccount?: object, recaptcha?: BotCheck) {
    return this.services.httpRequest<{ session_token?: string }>('POST', ['auth', 'jwt'], {
      body: { identifier, password, recaptcha, ...(socialAccount && { social_account: socialAccount }) },
    });
  }

  loginExternal(body: object) {
    return this.services.httpRequest<ExternalLogin>('POST', ['auth', 'external'], { body, quiet: true });
  }

  linkAccount(body: object) {
    return this.services.httpRequest<unknown>('POST', ['auth', 'link_account'], { body });
  }

  getExternalAuthUrl(query: { identifier_polytype: string }) {
    return this.services.httpRequest<{ identifier_url: string }>('GET', ['auth', 'external'], { query });
  }

  /** This device forgets the session, whatever the server answers. */
  logout() {
    const { httpRequest, sessionToken } = this.services;
    return httpRequest<unknown>('DELETE', ['auth'], { body: {} }).finally(() => sessionToken.removeToken());
  }

  register(body: object) {
    return this.services.httpRequest<Partial<User>>('PATCH', ['user', 'profile'], { body });
  }

  getOneCartBaseLink() {
    return this.services.httpRequest<unknown>('GET', ['trellisco', 'base']);
  }

  getOneCartCheckoutRedirect() {
    return this.services.httpRequest<HandOff>('POST', ['trellisco', 'checkout'], { body: {} });
  }

  getOneCartCheckoutAppBundle() {
    const path = ['trellisco', 'checkout', 'app_bundle'];
    return this.services.httpRequest<{ assetPaths: Record<string, string> | string[] }>('GET', path, { quiet: true });
  }

  getOneCartSignoutLink() {
    return this.services.httpRequest<{ location: string }>('GET', ['trellisco', 'signout-info']);
  }

  getOneCartOrderRedirect(id: Id, query?: Query, orderReference = '') {
    return this.services.httpRequest<HandOff>('POST', ['trellisco', 'orders', id], {
      body: { queryString: asForm(query), orderReference },
    });
  }

  /** The code begins with two letters that are no part of the id. */
  getCertifiedDeliveryRedirect(code: string, query?: Query) {
    return this.services.httpRequest<HandOff>('POST', ['trellisco', 'certified_delivery', code.slice(2)], {
      body: { queryString: asForm(query) },
    });
  }
}
