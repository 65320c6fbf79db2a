import { getLocalStorage } from '../platform/storage/legacyStorage';

/** Component demo pages, which replace the whole storefront. */
export const viewLibraryRoutes = [
  { path: '/__react-home', pageTitleKey: 'home' },
  { path: '/__react-test', pageTitleKey: 'cart' },
] as const;

export const demoRoutes = viewLibraryRoutes.map(({ path }) => ({
  name: path.slice(1),
  url: `${path}{below:(?:/.*)?}`,
}));

/** True for a demo page and everything below its path. */
export const isViewLibraryRoute = (url: string) =>
  viewLibraryRoutes.some(({ path }) => url === path || url.startsWith(`${path}/`));

/** True if the newer headers, footers and tiles are switched on, by URL parameter or in `localStorage`. */
export const isReactDemo = () =>
  new URLSearchParams(window.location.search).get('reactDemo') === '1' ||
  Boolean(getLocalStorage()?.getItem('reactDemo'));
