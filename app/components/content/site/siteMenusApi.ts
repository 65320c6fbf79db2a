/*
 * Requests the menus of the web site's CMS as JSON, below the address in `dotComModule.url`. The
 * types are only asserted: the content of a response isn't checked.
 */
import type { Services } from '../../../shell/services';
import type { SiteMenu } from './siteServices';

const fetchMenu = async ({ config, http }: Services, path: string) =>
  (await http.fetchWithTimeout(`${config.dotComModule.url}/wp-json/kovra/${path}`)).json();

/** Menus that the retailer's web site gives to the storefront. */
export const fetchAll = (services: Services): Promise<SiteMenu[]> => fetchMenu(services, 'v2/menus');

/**
 * The name is encoded so that a slash or a question mark in it stays within the last path segment.
 */
export const fetchOne = (services: Services, name: string): Promise<SiteMenu> =>
  fetchMenu(services, `v1/menus/${encodeURIComponent(name)}`);
