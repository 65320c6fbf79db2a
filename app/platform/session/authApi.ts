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

interface UserSession {
  id: Id;
  session_token?: string;
}

export interface UserSessionRequest {
  binary: 'web-ecom' | 'mobile-ecom';
  binary_version: string;
  is_retina: false;
  os_version: string;
  /** Two significant digits: "1.0", "2.6". */
  pixel_density: string;
  push_token: '';
  screen_height: number;
  screen_width: number;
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
export const authApi = (services: Services) => ({
  login: (identifier: string, password: string, socialAccount?: object, recaptcha?: BotCheck) =>
    services.httpRequest<{ session_token?: string }>('POST', ['auth', 'jwt'], {
      body: { identifier, password, recaptcha, ...(socialAccount && { social_account: socialAccount }) },
    }),
  loginExternal: (body: object) => services.httpRequest<ExternalLogin>('POST', ['auth', 'external'], { body }),
  linkAccount: (body: object) => services.httpRequest<unknown>('POST', ['auth', 'link_account'], { body }),
  getExternalAuthUrl: (query: { identifier_polytype: string }) =>
    services.httpRequest<{ identifier_url: string }>('GET', ['auth', 'external'], { query }),
  /** This device forgets the session, whatever the server answers. */
  logout: () =>
    services.httpRequest<unknown>('DELETE', ['auth'], { body: {} }).finally(() => services.sessionToken.removeToken()),
  register: (body: object) => services.httpRequest<Partial<User>>('PATCH', ['user', 'profile'], { body }),
  getOneCartBaseLink: () => services.httpRequest<unknown>('GET', ['trellisco', 'base']),
  getOneCartCheckoutRedirect: () => services.httpRequest<HandOff>('POST', ['trellisco', 'checkout'], { body: {} }),
  getOneCartCheckoutAppBundle: () =>
    services.httpRequest<{ assetPaths: Record<string, string> | string[] }>('GET', [
      'trellisco',
      'checkout',
      'app_bundle',
    ]),
  getOneCartSignoutLink: () => services.httpRequest<{ location: string }>('GET', ['trellisco', 'signout-info']),
  getOneCartOrderRedirect: (id: Id, query?: Query, orderReference = '') =>
    services.httpRequest<HandOff>('POST', ['trellisco', 'orders', id], {
      body: { queryString: asForm(query), orderReference },
    }),
  /** The code begins with two letters that are no part of the id. */
  getCertifiedDeliveryRedirect: (code: string, query?: Query) =>
    services.httpRequest<HandOff>('POST', ['trellisco', 'certified_delivery', code.slice(2)], {
      body: { queryString: asForm(query) },
    }),
});

export const userSessionApi = (services: Services) => ({
  create: (body: UserSessionRequest) => services.httpRequest<UserSession>('POST', ['user_sessions'], { body }),
});
