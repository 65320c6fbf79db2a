import type { Services } from '../../shell/services';

type Query = Record<string, unknown>;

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

export interface UserSessionRequest {
  binary: 'web-ecom' | 'mobile-ecom';
  binary_version: string;
  is_retina: false;
  os_version: string;
  pixel_density: string;
  push_token: '';
  screen_height: number;
  screen_width: number;
}

/** What the server answers to a sign-in at an outside identity provider. */
export interface ExternalLogin {
  action?: 'login' | 'registration' | 'link' | 'loyalty';
  social_email?: string;
  identifier_polytype?: string;
  user?: { social_accounts?: unknown[] };
  session_token?: string;
}

/** A record as a form sends it: a blank becomes "+". */
const asForm = (query: Query = {}) => new URLSearchParams(query as Record<string, string>).toString();

/** The requests of authentication. */
export const authApi = (services: Services) => ({
  login: (identifier: string, password: string, socialAccount?: object, recaptcha?: BotCheck) =>
    services.request<{ session_token?: string }>('POST', ['auth', 'jwt'], {
      identifier,
      password,
      recaptcha,
      ...(socialAccount && { social_account: socialAccount }),
    }),
  loginExternal: (body: object) => services.request<ExternalLogin>('POST', ['auth', 'external'], body),
  linkAccount: (body: object) => services.request<ExternalLogin>('POST', ['auth', 'link_account'], body),
  getExternalAuthUrl: (_query: { identifier_polytype: string }) =>
    services.request<{ identifier_url: string }>('GET', ['auth', 'external']),
  logout: () => services.request<unknown>('DELETE', ['auth'], {}),
  register: (body: object) => services.request<object>('PATCH', ['user', 'profile'], body),
  getOneCartBaseLink: () => services.request<unknown>('GET', ['trellisco', 'base']),
  getOneCartCheckoutRedirect: () => services.request<HandOff>('POST', ['trellisco', 'checkout'], {}),
  getOneCartCheckoutAppBundle: () =>
    services.request<{ assetPaths: Record<string, string> | string[] }>('GET', ['trellisco', 'checkout', 'app_bundle']),
  getOneCartSignoutLink: () => services.request<{ location: string }>('GET', ['trellisco', 'signout-info']),
  getOneCartOrderRedirect: (id: string | number, query?: Query, orderReference = '') =>
    services.request<HandOff>('POST', ['trellisco', 'orders', id], { queryString: asForm(query), orderReference }),
  /** The code begins with two letters that are not part of the id. */
  getCertifiedDeliveryRedirect: (code: string, query?: Query) =>
    services.request<HandOff>('POST', ['trellisco', 'certified_delivery', code.slice(2)], {
      queryString: asForm(query),
    }),
});
