import { type ReactStateDeclaration, Transition } from '@uirouter/react';
import type { ComponentType } from 'react';
import { sameId } from '../../../shared/records/common';
import type { ShopNavItem, ShopTree } from '../../../shared/records/shopTree';
import { pageView } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { ShopContentPage } from '../content/ShopContentPage';
import { prefetchList } from '../content/useShopList';
import { MobileShopMenu } from '../home/MobileShopMenu';
import { ShopMenu } from '../home/ShopMenu';
import type { ShopEntries } from './entries';
import type { ShopSource } from './shopSource';

/** What the states of the shop are made with. */
export interface ShopContext {
  services: Services;
  entries: ShopEntries;
}

type Data = (transition: Transition) => unknown;

/** The data of a page: `src` is its list, `tree` its place among the others. Both may use further ones. */
interface ShopData {
  src?: (transition: Transition) => ShopSource | undefined | Promise<ShopSource | undefined>;
  tree?: (transition: Transition) => ShopTree | Promise<ShopTree>;
  [token: string]: Data | undefined;
}

type PageParts = Pick<ReactStateDeclaration, 'views' | 'resolve'>;

/** Joins what several parts of a page show and fetch. */
export function combineParts(parts: PageParts[], data: ShopData = {}): PageParts {
  const resolves = Object.entries(data).map(([token, resolveFn]) => ({
    token,
    deps: [Transition],
    resolveFn: resolveFn as never,
  }));
  return {
    views: Object.assign({}, ...parts.map(({ views }) => views)),
    resolve: [...parts.flatMap(({ resolve }) => resolve as typeof resolves), ...resolves],
  };
}

/** Where the pages of the shop stand in its layout. */
export const CONTENT_VIEW = 'content@main.shop';

/** The menu of a page: at its side, or on phones within it. */
const menu = ({ mobileService }: Services, state: string) =>
  mobileService.isMobile
    ? pageView(MobileShopMenu, undefined, `mobileMenu@${state}`)
    : pageView(ShopMenu, undefined, 'desktopMenu@main.shop');

/** A page of the shop with its menu. */
export const shopPage = <Props extends object>(
  { services }: ShopContext,
  state: string,
  Page: ComponentType<Props>,
  data: ShopData,
) => combineParts([pageView(Page, undefined, CONTENT_VIEW), menu(services, state)], data);

/** A page with the products of a list, or with the entries below it. */
export const listPage = (context: ShopContext, state: string, { src: getSource, ...data }: ShopData) =>
  shopPage(context, state, ShopContentPage, {
    ...data,
    async src(transition) {
      const src = await getSource?.(transition);
      if (src && transition.to().name === state) prefetchList(context.services, src, transition.params());
      return src;
    },
  });

/** The menu's entry for the address. A page that has none, such as an old purchase, takes its name from the one above. */
export function findEntry(entries: ShopNavItem[], param: string, transition: Transition, above: ShopNavItem) {
  const params = transition.params();
  const entry = entries.find((one) => sameId(one.params?.[param], params[param]));
  return entry ?? { ...above, state: transition.to().name, params: { [param]: params[param] } };
}
