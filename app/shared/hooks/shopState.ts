import { isMobileWeb } from '../../shell/platformChecks';
import { useServices } from '../../shell/services';
import { useMediaQuery } from '../kit/useMediaQuery';

// What these hooks answer follows the shop's state in an `observer`.

/** Whether the storefront is laid out for a phone's browser. The phone app doesn't count: see `mobileService`. */
export const useIsMobile = () => isMobileWeb(useServices().config);

/** Whether the cells of a row stand below each other: on phones, and where large text leaves no room for columns. */
export function useStackedRows() {
  const isNarrow = useMediaQuery('(width < 50rem)');
  return useServices().mobileService.isMobile || isNarrow;
}

/** Where the logo leads: to the retailer's web site when it is connected, else to the shop's first page. */
export function useHomeUrl({ overrideDotComUrl = false } = {}) {
  const { enable, url } = useServices().config.dotComModule;
  return enable && !overrideDotComUrl ? url : '/';
}

export function useUserState() {
  const { selectors } = useServices().authModule;
  return {
    isLoggedIn: selectors.isRegisteredUser(),
    intent: selectors.getUserIntent(),
    loyaltyCards: selectors.getLoyaltyCards(),
    user: selectors.getUser(),
  };
}

/** Whether header and menus lead to the loyalty programme. */
export function useLoyaltyInNav() {
  const { config } = useServices();
  const { loyaltyCards, user } = useUserState();
  const hasCard = Boolean(loyaltyCards?.length);
  const showInNav =
    config.hasLoyalty &&
    !config.disableLoyaltyLinks &&
    (hasCard || !(config.customerLoyaltyOverride || config.disableLoyaltyWhenAccountless)) &&
    (Boolean(user?.ext_data?.employee_id) || !config.disableLoyaltyWhenEmployeeIdless);
  return { showInNav, loyaltyCards: loyaltyCards ?? [] };
}

export function useSideCartVisibility() {
  const { cartService, sideCartService } = useServices();
  return { isSideCartVisible: sideCartService.shouldShowSidecart(), cartOrder: cartService.cart?.order };
}
