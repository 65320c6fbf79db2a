import { ApiFailure } from '../../../platform/http/apiFailure';
import type { Services } from '../../../shell/services';
import { findTemplate } from './siteTemplate';

/** A menu of the retailer's web site. */
export interface SiteMenu {
  name: string;
  slug: string;
  items: { url: string; title: string; post_name: string; state?: string }[];
}

/** In milliseconds. */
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

/**
 * Returns the URL of a header or footer. `baseUrl` is a file, with or without extension, or a folder with the default
 * file.
 */
export function getPartUrl(baseUrl: string, defaultFile: string, testFile = '') {
  if (!baseUrl) return '';
  const file = testFile
    ? new URL(testFile, new URL(baseUrl, window.location.href)).href
    : baseUrl.replace(/\/$/, `/${defaultFile}`);
  return file.endsWith('.html') ? file : `${file}.html`;
}

/** Returns the URL of the header for this device. */
export function getHeaderUrl({ config, mobileService }: Services, testFile?: string) {
  const { desktop, mobileApp, mobileWeb } = config.dotComModule.headerSyncUrl;
  if (mobileService.isMobileApp()) return getPartUrl(mobileApp, 'mobile-app-header.html', testFile);
  if (mobileService.isMobile) return getPartUrl(mobileWeb, 'mobile-web-header.html', testFile);
  return getPartUrl(desktop, 'desktop-header.html', testFile);
}

/** Fetches the markup of a header or footer. Rejects if it is empty or can't be rendered. */
export async function fetchPart(services: Services, url: string) {
  if (!url) throw new Error('This part of the retailer’s web site has no URL');
  // The parameter bypasses all caches.
  const html = await (await request(services, `${url}?ignoreCache=${Date.now()}`)).text();
  if (!html.trim()) throw new Error(`There is nothing at ${url}`);
  try {
    findTemplate(html);
  } catch (failure) {
    services.errorReporting.captureException(failure);
    throw failure;
  }
  return html;
}
