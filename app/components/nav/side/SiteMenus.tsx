/*
 * Shows the menus that `WordpressRestApiService` delivers, with loading dots until they arrive. A
 * menu can be followed by the profile links, and the express entry comes last. Links pass through
 * `toRelativeUrl` and close the slide-out menu on click.
 */
import { observer } from 'mobx-react-lite';
import { useFetched } from '../../../shared/hooks/useFetched';
import { getImageUrl } from '../../../shared/images/assets';
import { LoadingDots } from '../../../shared/kit/Loading';
import { SafeLink } from '../../../shared/markup/SafeLink';
import { type Services, useServices } from '../../../shell/services';
import type { SiteMenu } from '../../content/site/siteApi';
import { WordpressRestApiService } from '../../content/site/wordpressRestApiService';
import { UserMenuLinks } from '../userMenu/UserMenuLinks';
import { isExpressMenuVisible } from './isExpressMenuVisible';
import { MenuEntry } from './MenuEntry';

/** The menus of the retailer's web site. */
export const SiteMenus = observer(function SiteMenus() {
  const services = useServices();
  const { auth, config, mobileNavService } = services;
  // The key consists of user status and store, so a login or a change of store counts as a
  // different request.
  const { value: menus } = useFetched(`${auth.user?.status} ${auth.getStore()}`, () =>
    services.get(WordpressRestApiService).getWordpressMenuItems(),
  );

  const { wordpressMenuItems } = config.dotComModule.mobileNav;
  // If several configured entries name the same `api`, the last one decides. Without a matching
  // entry, or before the profile is complete, there are no profile links.
  const hasProfile = ({ slug }: SiteMenu) =>
    auth.user?.status === 'complete' && wordpressMenuItems.findLast(({ api }) => api === slug)?.appendProfileAfter;
  // Items with a `state` are left out. An empty list of menus ends the loading dots as well, since
  // only a missing value counts as loading.
  return (
    <>
      {!menus && <LoadingDots />}
      {menus?.map((menu) => (
        <div key={menu.slug} className={menu.name}>
          <ul className="side-nav-list">
            {menu.items
              .filter(({ state }) => !state)
              .map(({ url, title }) => (
                <li key={url}>
                  <SafeLink href={toRelativeUrl(url, services)} onClick={() => mobileNavService.hideSlideOutMenu()}>
                    {title}
                  </SafeLink>
                </li>
              ))}
          </ul>
          {hasProfile(menu) && <UserMenuLinks showIcons={config.sideNavProfileMenuShowIcons} showLogout={false} />}
        </div>
      ))}
      {isExpressMenuVisible(services) && (
        <ul className="side-nav-list">
          <MenuEntry
            id="nav-tl-express"
            to="main.account.tlExpress"
            image={getImageUrl(config.tlExpress.placements.userDropdown.icon)}
          >
            {config.tlExpress.name}
          </MenuEntry>
        </ul>
      )}
    </>
  );
});

/** Makes URLs of the shop relative, so that they also work in the phone app. */
export function toRelativeUrl(url: string, { config }: Pick<Services, 'config'>) {
  // Without the trailing slash here, the rest of a matching URL keeps its leading one.
  const shop = config.env.webUrl.replace(/\/$/, '');
  const path = url.slice(shop.length);
  return shop && url.startsWith(shop) && /^([/?#]|$)/.test(path) ? path || '/' : url;
}
