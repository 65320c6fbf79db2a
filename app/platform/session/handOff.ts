/*
 * Sends the shopper to a hosted page together with a token, by one of three routes. After the URL
 * check, a browser submits a hidden form. The phone app calls the native plugin if the setting,
 * the runtime and the bridge all allow it; otherwise it opens a generated HTML page that submits
 * the same `auth_token` field. What the promise resolves to depends on the route: the form, the
 * plugin's result or the browser's feature string.
 */
import { isNativeShellRuntime } from '../../shell/platformChecks';
import type { Services } from '../../shell/services';
import { isSafeUrl } from '../../shell/urls';
import { NativeBridgePlugin } from '../device/plugins';
import { MobileNativeHrefService } from '../native/mobileNativeHrefService';

/** Also part of element ids in the page that submits the token. */
export type OneCartAction = 'checkout' | 'orderStatus' | 'certified_delivery' | 'logout';

interface HandOffOptions {
  action?: OneCartAction;
  method?: 'POST' | 'GET';
}

/** Opens a page of the hosted checkout and passes the token that logs the shopper in there. */
export async function handOffToHostedPage(
  services: Services,
  location: string,
  token = '',
  { action = 'checkout', method = 'POST' }: HandOffOptions = {},
): Promise<unknown> {
  const { config, mobileService } = services;
  // Comes before the choice of route, so an invalid location rejects without submitting or opening
  // anything.
  if (!isSafeUrl(location)) throw new Error('Location is required');
  if (!mobileService.isMobileApp()) return submitForm(location, token, method);
  const hasNativePages = config.oneCart.nativeOneCartEnabled && isNativeShellRuntime();
  return hasNativePages && mobileService.isNativeBridgeAvailable()
    ? showNativePage(location, token, action)
    : openInAppBrowser(services, formPage(location, token, action, method));
}

function submitForm(location: string, token: string, method: string) {
  const form = Object.assign(document.createElement('form'), { action: location, method, hidden: true });
  form.append(Object.assign(document.createElement('input'), { type: 'hidden', name: 'auth_token', value: token }));
  // Browsers ignore `submit()` on a form that is not connected to the document.
  document.body.append(form);
  form.submit();
  return form;
}

/**
 * Drops query and fragment first: `/orders/23?a=/b` gives `23`. A trailing slash or a missing URL
 * gives an empty string.
 */
const lastSegment = (url = '') => url.split(/[?#]/)[0]?.split('/').at(-1) ?? '';

function showNativePage(location: string, token: string, action: OneCartAction): Promise<void> {
  const page = { location, token, userId: lastSegment(location) };
  switch (action) {
    case 'checkout':
      return NativeBridgePlugin.showCheckout(page);
    case 'orderStatus':
      // The token is decoded for this action only. One without a JSON payload makes `JSON.parse`
      // throw, and the hand-off rejects.
      return NativeBridgePlugin.showOrderStatus({ ...page, orderId: lastSegment(readDestination(token)) });
    case 'logout':
      return NativeBridgePlugin.logout();
    default:
      return Promise.resolve();
  }
}

/** Reads `destination` from the payload of a JWT. */
function readDestination(token: string): string | undefined {
  // JWTs use the URL variant of base64, but `atob` accepts only `+` and `/`.
  const payload = token.split('.')[1]?.replaceAll('-', '+').replaceAll('_', '/') ?? '';
  return JSON.parse(atob(payload)).destination;
}

/**
 * Besides markup characters it replaces everything outside printable ASCII, because `btoa` throws
 * on characters above U+00FF. A double quote becomes `&#34;`; the `u` flag keeps an emoji whole,
 * as one reference.
 */
const escapeAttribute = (text: string) => text.replace(/[&<>"']|[^ -~]/gu, (letter) => `&#${letter.codePointAt(0)};`);

/** HTML page that submits the token by itself: the in-app browser can only be opened with a URL. */
function formPage(location: string, token: string, action: OneCartAction, method: string) {
  const id = `${action}Form`;
  return [
    `<!DOCTYPE html><html><body><form id="${id}" action="${escapeAttribute(location)}" method="${method}">`,
    `<input type="hidden" id="${id}_token" name="auth_token" value="${escapeAttribute(token)}"></form>`,
    `<script>window.onload = function () { document.getElementById("${id}").submit(); };</script></body></html>`,
  ].join('');
}

async function openInAppBrowser({ config, get }: Services, html: string) {
  const color = config.theme.color?.brand?.primary?.dark;
  const features = ['hidden=no', 'loader=enterprise', 'customtoolbar=yes', 'customtoolbartitle=Home'];
  // The white foreground is set only along with the brand background; without a configured color
  // the page still opens, with the browser's own toolbar colors.
  if (color) features.push(`customtoolbarbg=${color}`, 'customtoolbarfg=#ffffff');
  else console.error('ERROR: The theme.color.brand.primary.dark config is not set');
  const customBrowserFeatures = features.join(',');
  const url = `data:text/html;base64,${btoa(html)}`;
  await get(MobileNativeHrefService).openAuthUrl(url, {
    closeOnHome: true,
    shouldResolve: true,
    customBrowserFeatures,
  });
  return customBrowserFeatures;
}
