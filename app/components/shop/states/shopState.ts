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

export interface ShopContext {
  services: Services;
  entries: ShopEntries;
}

type Data = (transition: Transition) => unknown;

/**
 * Resolvables of a state: `src` is the list endpoint, `tree` the position in the menu. Both can depend on the others.
 */
interface ShopData {
  src?: (transition: Transition) => ShopSource | undefined | Promise<ShopSource | undefined>;
  tree?: (transition: Transition) => ShopTree | Promise<ShopTree>;
  [token: string]: Data | undefined;
}

type PageParts = Pick<ReactStateDeclaration, 'views' | 'resolve'>;

/** Merges the views and resolvables of several parts of a page. */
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

/** View of `ShopLayout` that contains the page. */
export const CONTENT_VIEW = 'content@main.shop';

/** Returns the menu view: in the side column or, on phones, within the page. */
const menu = ({ mobileService }: Services, state: string) =>
  mobileService.isMobile
    ? pageView(MobileShopMenu, undefined, `mobileMenu@${state}`)
    : pageView(ShopMenu, undefined, 'desktopMenu@main.shop');

/** Returns the views and resolvables of a shop page with its menu. */
export const shopPage = <Props extends object>(
  { services }: ShopContext,
  state: string,
  Page: ComponentType<Props>,
  data: ShopData,
) => combineParts([pageView(Page, undefined, CONTENT_VIEW), menu(services, state)], data);

/** Like `shopPage` for `ShopContentPage`. Sends the list request before the page is rendered. */
export const listPage = (context: ShopContext, state: string, { src: getSource, ...data }: ShopData) =>
  shopPage(context, state, ShopContentPage, {
    ...data,
    async src(transition) {
      const src = await getSource?.(transition);
      if (src && transition.to().name === state) prefetchList(context.services, src, transition.params());
      return src;
    },
  });

/**
 * Returns the menu entry for the URL. If there is none, for example for an old purchase, the name is taken from the
 * parent.
 */
export function findEntry(entries: ShopNavItem[], param: string, transition: Transition, above: ShopNavItem) {
  const params = transition.params();
  const entry = entries.find((one) => sameId(one.params?.[param], params[param]));
  return entry ?? { ...above, state: transition.to().name, params: { [param]: params[param] } };
}
