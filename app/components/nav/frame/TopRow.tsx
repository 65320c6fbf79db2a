/*
 * Lays out the logo, the optional links and the user menu in one row. Configuration and
 * inEComLightMode decide during rendering which links exist, and as an observer the row follows
 * changes of the observable values it reads. The router links after the logo go through TopLink,
 * which adds icon, class and analytics. Loyalty is a button instead, because openLoyalty chooses
 * between a page and a dialog at the time of the click.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { getImageUrl } from '../../../shared/images/assets';
import { FontIcon } from '../../../shared/kit/Icon';
import { StateLink, type StateLinkProps } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { HeaderUserMenu } from '../userMenu/HeaderUserMenu';
import { isLoyaltyLinkVisible } from './isLoyaltyLinkVisible';
import { LightModeToggle } from './LightModeToggle';
import { openLoyalty } from './openLoyalty';
import { RESET_FILTERS } from './pages';
import { texts } from './texts';

interface TopRowProps {
  /** Uses the element ids of the new header. */
  hasShortIds?: boolean;
}

/** The first row of the header: logo, links and user menu. */
export const TopRow = observer(function TopRow({ hasShortIds }: TopRowProps) {
  const services = useServices();
  const { config, eComLightService, frameViews, lang } = services;
  const { click } = useAnalyticsProps();
  // Renamed to start with a capital, because JSX would treat a lowercase name as an HTML element.
  // It may be undefined, so it is checked before use.
  const { customNavTopMenuItems: CustomItems } = frameViews;
  // Hides recipes, weekly ad and coupons. The conditions for subscriptions and loyalty in this
  // component do not look at it.
  const { inEComLightMode } = eComLightService;
  // For the weekly ad, getId('deals', 'nav-main-shop-flyer') gives 'deals' with hasShortIds and
  // 'nav-main-shop-flyer' without it. An omitted prop counts as false.
  const getId = (name: string, id: string) => (hasShortIds ? name : id);

  // Recipes, weekly ad and coupons pass RESET_FILTERS, so that filters, sorting and page number of
  // the current shop page do not carry over. The weekly ad label comes from the language values
  // first and falls back to the fixed text if that value is empty.
  return (
    <div className="nav-top-row">
      <StateLink id="nav-main-home-logo" to="main.home" {...click('nav logo', 'click')}>
        <img src={getImageUrl('images/header-logo.svg')} alt={texts.clientName} width="150" height="36" />
      </StateLink>
      {config.externalHeaderLink.enabled && (
        <a className="nav-top-link" href={config.externalHeaderLink.href} target="_blank" rel="noopener noreferrer">
          {texts.externalHeaderLink}
        </a>
      )}
      <div className="nav-top-links">
        {CustomItems && <CustomItems />}
        {eComLightService.enableToggleEcomLightMode && (
          <LightModeToggle
            id={getId('ecom-light', 'nav-main-ecom-light')}
            className="nav-top-link"
            {...click('nav ecom-light button', 'click')}
          />
        )}
        {config.subscriptions.enabled && config.subscriptions.isDedicatedFlowEnabled && (
          <TopLink
            id={getId('subscriptions', 'nav-main-subscriptions')}
            to="main.subscriptions.marketing"
            icon="icon-refill"
            name="subscriptions"
          >
            {texts.subscriptions.headerButtonLabel}
          </TopLink>
        )}
        {!config.disableRecipes && !inEComLightMode && (
          <TopLink
            id={getId('recipes', 'nav-main-recipes')}
            to="main.shop.recipes"
            params={RESET_FILTERS}
            icon="icon-recipes"
            name="recipes"
          >
            {texts.recipes}
          </TopLink>
        )}
        {!config.disableWeeklyAd && !inEComLightMode && (
          <TopLink
            id={getId('deals', 'nav-main-shop-flyer')}
            to="main.shop.flyer"
            params={RESET_FILTERS}
            icon="icon-flyer"
            name="deals"
          >
            {String(lang.getValue('weeklyAdNav') || texts.weeklyAd)}
          </TopLink>
        )}
        {!config.disableCoupons && !inEComLightMode && (
          <TopLink
            id={getId('coupons', 'nav-main-shop-coupons')}
            to="main.shop.coupons"
            params={RESET_FILTERS}
            icon="icon-coupon"
            name="coupons"
          >
            {texts.coupons}
          </TopLink>
        )}
        {isLoyaltyLinkVisible(services) && (
          <button
            type="button"
            id="nav-open-loyalty"
            className="nav-top-link"
            {...(hasShortIds && click('nav nav-open-loyalty button', 'click'))}
            onClick={() => openLoyalty(services)}
          >
            <FontIcon className="icon-rewards" />
            {texts.loyaltyCard}
          </button>
        )}
        <HeaderUserMenu />
      </div>
    </div>
  );
});

/** `name` is used for analytics. */
function TopLink({ icon, name, children, ...link }: StateLinkProps & { icon: string; name: string }) {
  // `name` and `icon` are taken out of the props, so they do not reach StateLink. A name of
  // 'deals' is reported as 'nav deals button'. The class follows the spread and therefore
  // overrides a className from the caller.
  const { click } = useAnalyticsProps();
  return (
    <StateLink {...link} className="nav-top-link" {...click(`nav ${name} button`, 'click')}>
      <FontIcon className={icon} />
      {children}
    </StateLink>
  );
}
