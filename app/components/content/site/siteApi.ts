import { ApiFailure } from '../../../platform/http/apiFailure';
import type { Services } from '../../../shell/services';
import { findTemplate } from './siteTemplate';

/** A menu that the retailer's web site gives to the storefront. */
export interface SiteMenu {
  name: string;
  slug: string;
  items: { url: string; title: string; post_name: string; state?: string }[];
}

/** Milliseconds until the shop does without the site. */
const TIMEOUT = 7000;

async function request({ http }: Services, url: string) {
  const response = await http.appFetch(url, { signal: AbortSignal.timeout(TIMEOUT) });
  if (!response.ok) throw new ApiFailure({ method: 'GET', url, response });
  return response;
}

const requestCms = async (services: Services, path: string) =>
  (await request(services, `${services.config.dotComModule.url}/wp-json/${path}`)).json();

export const fetchCategories = (services: Services) => requestCms(services, 'wp/v2/categories');

export const fetchTags = (services: Services) => requestCms(services, 'wp/v2/tags');

export const searchPages = (services: Services, term: string) =>
  requestCms(services, `wp/v2/pages?search=${encodeURIComponent(term)}`);

export async function fetchMenu(services: Services, name: string): Promise<SiteMenu> {
  const menu = await requestCms(services, `kovra/v1/menus/${encodeURIComponent(name)}`);
  if (!Array.isArray(menu?.items)) throw new Error(`The retailer’s web site has no menu "${name}"`);
  return menu;
}

/** The address of a header or footer: a file, with or without its ending, or the folder that holds the usual one. */
export function getPartUrl(address: string, defaultFile: string, testFile = '') {
  if (!address) return '';
  const file = testFile
    ? new URL(testFile, new URL(address, window.location.href)).href
    : address.replace(/\/$/, `/${defaultFile}`);
  return file.endsWith('.html') ? file : `${file}.html`;
}

/** Where the web site's header for this device lies. */
export function getHeaderUrl({ config, mobileService }: Services, testFile?: string) {
  const { desktop, mobileApp, mobileWeb } = config.dotComModule.headerSyncUrl;
  if (mobileService.isMobileApp()) return getPartUrl(mobileApp, 'mobile-app-header.html', testFile);
  if (mobileService.isMobile) return getPartUrl(mobileWeb, 'mobile-web-header.html', testFile);
  return getPartUrl(desktop, 'desktop-header.html', testFile);
}

/** The markup of a header or footer. One that can't be placed counts as none. */
export async function fetchPart(services: Services, address: string) {
  if (!address) throw new Error('This part of the retailer’s web site has no address');
  // No cache answers.
  const html = await (await request(services, `${address}?ignoreCache=${Date.now()}`)).text();
  if (!html.trim()) throw new Error(`There is nothing at ${address}`);
  try {
    findTemplate(html);
  } catch (failure) {
    services.errorReporting.captureException(failure);
    throw failure;
  }
  return html;
}
