/*
 * Builds the default menu from config flags, the state of the shop and the user. A table of pages
 * is filtered by `isShown`, then the light mode toggle, configured links, the express entry and
 * external links follow in a fixed order. Below that list, `AccountEntries` takes the account
 * items from `AccountMenuService` and hands each visible one to `AccountEntry`, which decides
 * between an internal link, an external link and a button.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { getImageUrl } from '../../../shared/images/assets';
import { FontIcon } from '../../../shared/kit/Icon';
import { SafeLink } from '../../../shared/markup/SafeLink';
import { useServices } from '../../../shell/services';
import { type AccountMenuItem, AccountMenuService } from '../../account/frame/accountMenuService';
import { LightModeToggle } from '../frame/LightModeToggle';
import { RESET_FILTERS } from '../frame/pages';
import { isExpressMenuVisible } from './isExpressMenuVisible';
import { MenuEntry } from './MenuEntry';
import { texts } from './texts';

/** The default menu. */
export const PlatformMenu = observer(function PlatformMenu() {
  // The whole object is kept, because `isExpressMenuVisible` takes the services as its argument.
  const services = useServices();
  const { auth, config, eComLightService } = services;
  const { shoppingSelector, subscriptions } = config;
  // Light mode hides departments, weekly ad, coupons, offers and recipes. Collections, previous
  // purchases and subscriptions depend on their own settings alone.
  const isGroceryShop = !eComLightService.inEComLightMode;

  // The order here is the order in the menu. Each `id` is both the React key and the DOM id, so it
  // has to be unique. The table is rebuilt on every render, which keeps `isShown` in step with the
  // config and the light mode. For example, with `disableWeeklyAd` and `weeklyAdMobileOverride`
  // both set, the weekly ad still appears, unless the shop is in light mode.
  const pages = [
    {
      id: 'nav-main-shop-categories-flyer',
      to: 'main.shop.categories',
      icon: 'icon-departments',
      text: texts.departments,
      isShown: isGroceryShop,
    },
    {
      id: 'nav-main-shop-flyer',
      to: 'main.shop.flyer',
      icon: 'icon-flyer',
      text: texts.weeklyAd,
      isShown: (!config.disableWeeklyAd || config.weeklyAdMobileOverride) && isGroceryShop,
    },
    {
      id: 'nav-main-shop-collections',
      to: 'main.shop.collections',
      icon: 'icon-collections',
      text: texts.collections,
      isShown: !config.disableCollections,
    },
    {
      id: 'nav-main-shop-categories',
      to: 'main.shop.purchases',
      icon: 'icon-purchased',
      text: texts.previousPurchases,
      isShown: shoppingSelector.delivery.exists || shoppingSelector.pickup.exists,
    },
    {
      id: 'nav-main-shop-coupons',
      to: 'main.shop.coupons',
      icon: 'icon-coupon',
      text: texts.coupons,
      isShown: !config.disableCoupons && isGroceryShop,
    },
    {
      id: 'nav-main-shop-offers',
      to: 'main.shop.offers',
      icon: 'icon-offer',
      text: texts.offers,
      isShown: !config.disableCustomOffersPage && isGroceryShop,
    },
    {
      id: 'nav-main-shop-recipes',
      to: 'main.shop.recipes',
      icon: 'icon-recipes',
      text: texts.recipes,
      isShown: !config.disableRecipes && isGroceryShop,
    },
    {
      id: 'nav-main-shop-subscriptions',
      to: 'main.subscriptions.marketing',
      icon: 'icon-refill',
      text: texts.subscriptions.headerButtonLabel,
      isShown: subscriptions.enabled && subscriptions.isDedicatedFlowEnabled,
    },
  ];

  // Only the entries from `pages` pass `RESET_FILTERS`; home, the configured links and the express
  // entry navigate without these parameters. The account section is left out for the status
  // `trial` alone, so it is also rendered while there is no user.
  return (
    <>
      <ul className="side-nav-list">
        <MenuEntry id="nav-main-home-menu" to="main.home" icon="icon-home">
          {texts.home}
        </MenuEntry>
        {pages
          .filter(({ isShown }) => isShown)
          .map(({ id, to, icon, text }) => (
            <MenuEntry key={id} id={id} to={to} params={RESET_FILTERS} icon={icon}>
              {text}
            </MenuEntry>
          ))}
        {eComLightService.enableToggleEcomLightMode && (
          <li>
            <LightModeToggle />
          </li>
        )}
        {config.mobileHomeLinks.map(({ sref, text, icon }) => (
          <MenuEntry key={sref} id={`nav-${sref}`} to={sref} icon={icon}>
            {text}
          </MenuEntry>
        ))}
        {isExpressMenuVisible(services) && (
          <MenuEntry id="nav-tl-express" to="main.account.tlExpress" image={getImageUrl(config.tlExpress.menuIcon)}>
            {config.tlExpress.name}
          </MenuEntry>
        )}
        {config.externalHeaderLink.enabled && (
          <li>
            <a href={config.externalHeaderLink.href} target="_blank" rel="noopener noreferrer">
              <FontIcon className="icon-external" />
              {texts.externalHeaderLink}
            </a>
          </li>
        )}
        {config.mobileNavLinks.map(({ href, text, icon }) => (
          <li key={href}>
            <SafeLink href={href}>
              {icon && <FontIcon className={icon} />}
              {text}
            </SafeLink>
          </li>
        ))}
      </ul>
      {auth.user?.status !== 'trial' && <AccountEntries />}
    </>
  );
});

/**
 * Labels serve as React keys here, so two account items must not share one.
 */
const AccountEntries = observer(function AccountEntries() {
  const accountMenuService = useServices().get(AccountMenuService);
  // The initializer runs once per mount, so later renders reuse the same list. Since the side menu
  // stays mounted while it is closed, opening it again doesn't fetch the items anew. The `ngIf`
  // conditions, however, are evaluated on every render, so a single entry can still come and go.
  const [items] = useState(() => accountMenuService.getAccountMenuItems());
  // Looks at the list before the `ngIf` filter is applied.
  if (!items.length) return null;
  return (
    <section aria-labelledby="nav-user">
      <h3 id="nav-user">{texts.accountSettings}</h3>
      <ul className="side-nav-list">
        {items
          .filter(({ ngIf }) => !ngIf || ngIf())
          .map((item) => (
            <AccountEntry key={item.label} item={item} />
          ))}
      </ul>
    </section>
  );
});

/**
 * The first match wins: `sref`, then an external URL, then a button. An item with both `sref` and
 * `onClick` therefore becomes a plain link, and its `onClick` isn't called.
 */
const AccountEntry = observer(function AccountEntry({ item }: { item: AccountMenuItem }) {
  const { config, gigyaService } = useServices();
  const { click } = useAnalyticsProps();
  const { id, label, sref, extLink, onClick } = item;
  const analyticsProps = click('nav account menu link', 'click', label);
  if (sref)
    return (
      <MenuEntry id={id} to={sref} {...analyticsProps}>
        {label}
      </MenuEntry>
    );
  // `gigya` is a marker rather than a URL, so it must not end up in `href`. Such an item falls
  // through to the button below.
  if (extLink && extLink !== 'gigya')
    return (
      <li>
        <a id={id} href={extLink} target="_blank" rel="noopener noreferrer" {...analyticsProps}>
          {label}
        </a>
      </li>
    );
  // At this point a non-empty `extLink` can only be `gigya`. The click then starts the password
  // change, or does nothing if `config.gigya.enabled` is off, and the item's own `onClick` is
  // ignored. The button also reports a different analytics name in this case, `account menu link`
  // instead of `nav account menu link`.
  const handleClick = extLink ? () => void (config.gigya.enabled && gigyaService.gigyaChangePassword()) : onClick;
  return (
    <li>
      <button
        type="button"
        id={id}
        {...(extLink ? click('account menu link', 'click', label) : analyticsProps)}
        onClick={handleClick}
      >
        {label}
      </button>
    </li>
  );
});
