import { getLocalStorage } from '../platform/storage/legacyStorage';

/** Pages that show in place of the whole shop, with the texts of their titles. */
export const viewLibraryRoutes = [
  { path: '/__react-home', pageTitleKey: 'home' },
  { path: '/__react-test', pageTitleKey: 'cart' },
] as const;

export const demoRoutes = viewLibraryRoutes.map(({ path }) => ({
  name: path.slice(1),
  url: `${path}{below:(?:/.*)?}`,
}));

/** Whether the address belongs to one of these pages, or to what lies below it. */
export const isViewLibraryRoute = (address: string) =>
  viewLibraryRoutes.some(({ path }) => address === path || address.startsWith(`${path}/`));

/** Shows the newer headers, footers and tiles: for one visit, or for this browser. */
export const isReactDemo = () =>
  new URLSearchParams(window.location.search).get('reactDemo') === '1' ||
  Boolean(getLocalStorage()?.getItem('reactDemo'));
