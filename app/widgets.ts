/*
 * Maps tag names to React components, so that a piece of markup can place parts of the shop.
 * Components imported at the top load together with this module, while those behind
 * `lazyComponent` sit in modules with a dynamic import of their own. A few entries are small
 * wrappers that pass on selected attributes, fill in an empty string for a missing one, or fix a
 * prop that markup may not choose. The cast at the end gives the entries one common type, so the
 * compiler no longer tells which props a particular tag takes.
 */
import { type ComponentType, createElement } from 'react';
import { ReactOrderTotals, ReactOrderTrack } from './components/account/orders/widgets';
import { ReactAddToCartButton } from './components/cart/controls/AddToCartButton';
import { AddressAutocomplete } from './components/context/addressInput/AddressAutocomplete';
import { HeaderContextSelector } from './components/context/buttons/HeaderContextSelector';
import { FulfillmentNotAvailableWidget } from './components/context/prompts/FulfillmentNotAvailableModal';
import { TimeslotSelectors } from './components/context/timeslots/TimeslotSelectors';
import { CartRewardsTile } from './components/loyalty/LoyaltyWidgets';
import { CartButton } from './components/nav/buttons/CartButton';
import { CartIconButton } from './components/nav/buttons/CartIconButton';
import { CartTotalLabel, FirstNameLabel, StoreidLabel } from './components/nav/buttons/labels';
import { MobileHeaderHomeButton, NavToggleButton } from './components/nav/buttons/menuButtons';
import { NavCart, ShoppingContextIcon } from './components/nav/buttons/NavCart';
import { ShoppingSelectorNav } from './components/nav/context/ShoppingSelectorNav';
import { CategoriesMenu } from './components/nav/departments/CategoriesMenu';
import { NavSearch } from './components/nav/frame/NavSearch';
import { MobileListNav } from './components/nav/quickLinks/MobileListNav';
import { HeaderUserMenu } from './components/nav/userMenu/HeaderUserMenu';
import { ReactUserMenuLinks } from './components/nav/userMenu/ReactUserMenuLinks';
import {
  ReactItemTile,
  ReactNutrition,
  ReactProductCell,
  ReactProductPrice,
  ReactRating,
  ReactUserReviews,
} from './components/product/widgets';
import { ReactCheckbox, ReactErrorWindow, ReactImageTile, ReactLazyLoadingIndicator } from './shared/widgets/controls';
import { lazyComponent } from './shell/lazyLoading';

/**
 * `typeof import` exists for the compiler alone and loads nothing. It provides the export names
 * for `keyof`, so a misspelt name in the table doesn't compile. A normal import of a value from
 * this module would load it at once and defeat the dynamic import below.
 */
type MembershipWidgets = typeof import('./components/membership/widgets');
/**
 * Makes a lazy component from one export: `membership('ReactExpressPlans')` resolves to
 * `code.ReactExpressPlans`. The import stands inside a function, so `lazyComponent` decides when
 * it runs. Several tags share the module, which is evaluated once however often it is imported.
 * Because `name` can be any export, `code[name]` has the union of their types, and the return type
 * requires that all of them are components that accept string attributes. Exporting a constant or
 * helper function from that module can therefore break the compilation here.
 */
const membership = (name: keyof MembershipWidgets) =>
  lazyComponent(() =>
    import('./components/membership/widgets').then((code): ComponentType<Record<string, string>> => code[name]),
  );

/**
 * Like the type above, this costs nothing at runtime and limits the names that `account` accepts.
 */
type AccountWidgets = typeof import('./components/account/widgets');
/**
 * Works like `membership`, for the profile and subscription pages. The two functions stay separate
 * because a bundler needs the literal path in `import()` to split off the module, and because the
 * type of `name` belongs to one particular module. With the path as a parameter, both would be
 * lost.
 */
const account = (name: keyof AccountWidgets) =>
  lazyComponent(() =>
    import('./components/account/widgets').then((code): ComponentType<Record<string, string>> => code[name]),
  );

/** Components that markup can use, by tag name. All attributes are strings. */
export const widgets = {
  'kovra-cart-total-label': CartTotalLabel,
  'kovra-categories-menu': CategoriesMenu,
  'kovra-first-name-label': FirstNameLabel,
  'kovra-mobile-header-home-button': MobileHeaderHomeButton,
  'kovra-nav-cart': NavCart,
  'kovra-nav-toggle-button': NavToggleButton,
  'kovra-registration-dropdown': HeaderUserMenu,
  'kovra-search-nav': NavSearch,
  'kovra-shopping-context-icon': ShoppingContextIcon,
  'kovra-shopping-selector-nav': ShoppingSelectorNav,
  'kovra-storeid-label': StoreidLabel,
  'react-account-import-error-modal': membership('ReactAccountImportErrorModal'),
  'react-account-import-modal': membership('ReactAccountImportModal'),
  'react-account-import-success-modal': membership('ReactAccountImportSuccessModal'),
  'react-add-to-cart-button': ReactAddToCartButton,
  'react-address-autocomplete': ({ selectId, ariaLabel, placeholder }: Record<string, string>) =>
    createElement(AddressAutocomplete, { selectId, ariaLabel, placeholder }),
  'react-cart-button': CartButton,
  'react-cart-checkout-subscription-select': lazyComponent(() =>
    import('./components/membership/subscriptions/SubscriptionSelect').then((code) => code.SubscriptionSelect),
  ),
  'react-cart-icon-button': CartIconButton,
  'react-cart-loyalty-balance': ({ titleText = '', value = '', content = '' }: Record<string, string>) =>
    createElement(CartRewardsTile, { titleText, value, content }),
  'react-checkbox': ReactCheckbox,
  'react-context-selector': HeaderContextSelector,
  'react-error-window': ReactErrorWindow,
  'react-express-gift-card-redeem-modal': membership('ReactExpressGiftCardRedeemModal'),
  'react-express-plan-modal': membership('ReactExpressPlanModal'),
  'react-express-plans': membership('ReactExpressPlans'),
  'react-express-signup-modal': membership('ReactExpressSignupModal'),
  'react-fulfillment-not-available-modal': FulfillmentNotAvailableWidget,
  'react-image-tile': ReactImageTile,
  'react-item-tile': ReactItemTile,
  'react-lazy-loading-indicator': ReactLazyLoadingIndicator,
  // The shopper's own card.
  'react-loyalty-barcode': lazyComponent(() =>
    import('./components/loyalty/card/LoyaltyBarcode').then((code) => code.UserLoyaltyBarcode),
  ),
  'react-loyalty-transactions': lazyComponent(() =>
    import('./components/loyalty/transactions/LoyaltyTransactions').then((code) => code.LoyaltyTransactions),
  ),
  'react-mobile-list-nav': MobileListNav,
  'react-nutrition': ReactNutrition,
  'react-order-totals': ReactOrderTotals,
  'react-order-track': ReactOrderTrack,
  'react-product-cell': ReactProductCell,
  'react-product-price': ReactProductPrice,
  'react-profile-page': account('ReactProfilePage'),
  'react-rating': ReactRating,
  'react-rx-upsell-modal': lazyComponent(() =>
    import('./components/checkout/upsell/RxUpsellDialog').then((code) => code.ReactRxUpsellModal),
  ),
  'react-subscription-checkout': membership('ReactSubscriptionCheckout'),
  'react-subscription-page': account('ReactSubscriptionPage'),
  // Read-only, because markup can't handle a selection.
  'react-time-slots': () => createElement(TimeslotSelectors, { timeslotsAreSelectable: false }),
  'react-user-menu': HeaderUserMenu,
  'react-user-menu-links': ReactUserMenuLinks,
  'react-user-reviews': ReactUserReviews,
} as Record<string, ComponentType<Record<string, string>>>;
