/*
 * Builds the account menu from the configuration, the device and the current user, as a new list
 * on each call. Built-in entries are appended in display order if their conditions hold, and
 * loyalty and subscription are spliced in at fixed indexes. Entries from `config.accountMenu` come
 * last, because their positions refer to the list built so far. A call before the user is loaded
 * omits the EBT entry.
 */
import type { Services } from '../../../shell/services';
import { isLoyaltyLinkVisible } from '../../nav/frame/isLoyaltyLinkVisible';
import { texts } from './texts';

/** The target is one of `sref`, `extLink` and `onClick`. */
export interface AccountMenuItem {
  id?: string;
  label: string;
  /** Name of a state. */
  sref?: string;
  /** External URL, or "gigya" for the password screen of the hosted identity service. */
  extLink?: string;
  onClick?: () => void;
  /** Hides the entry while it returns false. */
  ngIf?: () => boolean;
}

/** Entries of the account menu. */
export class AccountMenuService {
  constructor(private readonly services: Services) {}

  getAccountMenuItems(): AccountMenuItem[] {
    const { auth, config, eComLightService, mobileService } = this.services;
    const { accountMenuOptions: disabled, tlExpress } = config;
    // The setting counts only on mobile devices, where a truthy flag under the given name hides
    // the entry.
    const isShownOnDevice = (name: string) => !(mobileService.isMobile && config.disabledMobileAccountMenu[name]);

    const items: AccountMenuItem[] = [
      config.externalProfileURL
        ? { extLink: config.externalProfileURL, label: texts.profile }
        : { sref: 'main.account.profile', label: texts.profile },
    ];
    const add = (isEnabled: unknown, sref: string, label: string, ngIf?: () => boolean) =>
      isEnabled && items.push({ sref, label, ngIf });
    if (!config.disableChangePassword) items.push({ label: texts.passwordChange, ...this.getPasswordEntry() });
    add(
      !disabled.disableAddressBook && config.enableMultipleDeliveryAddresses,
      'main.account.addressBook',
      texts.addressBookTitle,
    );
    add(!config.disableNotificationPreferences, 'main.account.notifications', texts.notificationPreferences);
    add(!disabled.disableOrderHistory, 'main.account.orderHistory', texts.orderHistory);
    // The link status is passed as a function, so it is read whenever the menu asks and not just
    // once when the list is built.
    add(tlExpress.enabled, 'main.account.tlExpress', tlExpress.name, () => Boolean(auth.user?.tl_linked));
    add(
      !disabled.disableSubstitutions && !eComLightService.inEComLightMode,
      'main.account.substitutions',
      texts.substitutionPreferences,
    );
    add(!disabled.disableSaveForLaterLists && !config.disableSaveForLaterLists, 'lists', texts.saveForLaterLists);
    add(
      config.enableSavedRecipes && !config.disableRecipes,
      'main.shop.recipes.saved',
      texts.savedRecipes.savedRecipes,
    );
    add(!disabled.disableAvailableCredits, 'main.account.credits', texts.availableCredits);
    add(!config.disablePriceAlerts && isShownOnDevice('priceAlerts'), 'main.account.priceAlerts', texts.priceAlerts);
    add(
      config.oneCart.enabled && config.ebt.enabled && auth.user?.store?.ebt_enabled_in_state,
      'main.account.snapEBT',
      texts.ebt.EBTSNAP,
    );

    // Inserted at fixed positions among the previous entries.
    if (isLoyaltyLinkVisible(this.services) && isShownOnDevice('loyaltyCard'))
      items.splice(1, 0, { sref: 'main.account.loyalty', label: texts.loyaltyCard });
    // The index already counts the loyalty entry. In a shorter list `splice` appends: after
    // profile, loyalty and order history the subscription comes fourth.
    if (config.hasSubscriptions && isShownOnDevice('subscription'))
      items.splice(6, 0, { sref: 'main.account.subscription', label: texts.subscription });
    add(
      !config.disableRateProducts && isShownOnDevice('rateProducts'),
      'main.account.rateProducts',
      texts.rateProducts,
    );

    // Each insertion shifts the entries behind it, so of two entries with position 2 the one
    // configured later is shown first. A position of 0 falls through to `index`; without either,
    // the entry goes before the profile.
    for (const { position, index, ...item } of config.accountMenu) items.splice(position || index || 0, 0, item);
    // `main.account.profile` gives `account-menu-main-account-profile`. This replaces an `id` from
    // the configuration, while entries without `sref` keep theirs.
    return items.map((item) => (item.sref ? { ...item, id: `account-menu-${item.sref.replaceAll('.', '-')}` } : item));
  }

  private getPasswordEntry(): Partial<AccountMenuItem> {
    const { auth, config } = this.services;
    // The first match wins, so the hosted service takes precedence over an external URL, and both
    // over the storefront's own page.
    if (config.gigya.enabled) return { extLink: 'gigya' };
    if (config.externalPasswordChangeURL) return { extLink: config.externalPasswordChangeURL };
    if (!config.auth.serviceName) return { sref: 'main.account.passwordChange' };
    const authService = auth.getAuthService();
    return { onClick: () => void authService?.init('changePassword') };
  }
}
