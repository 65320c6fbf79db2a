/*
 * Turns the submitted fields into an account, sends it and runs the follow-up steps in a fixed
 * order. A store is looked up first, because its number is part of the account and is later set as
 * the current store. The awaited steps share one error path that logs the attempt and rethrows;
 * events and analytics for a success come only after all of them.
 */
import type { BotCheck } from '../../../../platform/session/authApi';
import type { Services } from '../../../../shell/services';
import { Membership } from '../../../membership/express/membership';
import { recoverLostLogin } from '../../login/logIn';
import type { RegisterFormProps, RegistrationAccount } from './registrationAccount';

interface RegisterOptions extends Pick<RegisterFormProps, 'trigger'> {
  recaptcha?: BotCheck;
  saveNotifications: () => Promise<unknown>;
}

/** Registers the guest, then saves notification settings and the default store. Stops at the first failure. */
export async function register(
  services: Services,
  fields: RegistrationAccount,
  options: RegisterOptions,
): Promise<void> {
  const { analytics, anonymousIdService, auth, cartService, config, get, rootScope, userAnalytics } = services;
  const { recaptcha, saveNotifications, trigger } = options;
  const storeNumber = await findDefaultStore(services, fields.delivery_address);
  // Drops card entries with an empty number, such as the one left by a hidden card field. The
  // conditional spreads leave out `recaptcha` and `store_id` entirely when there is no value.
  const account = {
    ...fields,
    loyalty_cards: fields.loyalty_cards.filter(({ card_number }) => card_number),
    ...(recaptcha && { recaptcha }),
    ...(storeNumber && { store_id: storeNumber }),
  };
  const logAttempt = (success: boolean) =>
    userAnalytics.logUserRegistrationAttempt({
      success,
      improved_registration: config.enableImprovedRegistration,
      ...(trigger === 'loyaltyOnboarding' && { loyalty_onboarding: true }),
    });
  try {
    // A failed update isn't final. If `recoverLostLogin` returns normally, the profile is fetched
    // and the flow continues as after a success; if it throws, the outer catch takes over.
    await auth.updateProfile(account).catch(async (failure) => {
      await recoverLostLogin(services, failure);
      await auth.fetch();
    });
    await saveNotifications();
    await anonymousIdService.updateBackendId();
    if (storeNumber) {
      // The new store has to be in the context before the cart is fetched and the store events are
      // sent.
      await auth.setContext({ storeNumber });
      auth.sendUserUpdatedStore();
      auth.sendAvailableStoreContexts();
      await cartService.fetch();
    }
  } catch (failure) {
    // A failure in a later step, such as saving notifications, is logged as unsuccessful too, and
    // the caller receives the original error.
    logAttempt(false);
    throw failure;
  }
  logAttempt(true);
  rootScope.broadcast('registered');
  analytics.logFBUserRegistered();
  // Not awaited, so a slow refresh doesn't delay the caller.
  if (config.tlExpress.enabled) void get(Membership).refresh();
  if (account.enterprise_subscription_code)
    analytics.logSegmentEvent('subscription.redeem_gift_code', { success: true, source: 'registration' });
}

/** Returns the nearest store for shoppers without a store and cart items. A failure doesn't stop the registration. */
async function findDefaultStore(services: Services, address: RegistrationAccount['delivery_address']) {
  const { auth, cartService, config, storesService } = services;
  if (!config.enableDefaultStoreFromAddress || auth.getContext().storeNumber || cartService.countItems())
    return undefined;
  const { address1, city, province, postal_code = '' } = address;
  const mode = auth.getCurrentShoppingMode();
  try {
    // The full address is used only if street, city and province are all present, as in "1 Main
    // St, Austin, TX, 78701". If one is missing, the postal code "78701" is looked up alone.
    const text = address1 && city && province ? [address1, city, province, postal_code].join(', ') : postal_code;
    const { latitude: lat, longitude: long } = await storesService.getAddressCoordinates(text);
    // The mode `instore` adds no filter, while `pickup` sends both `show_ecommerce` and
    // `show_pickup`. The first store of the answer is taken, so the result relies on the order of
    // the list.
    const [nearest] = await storesService.fetch({
      ...(mode !== 'instore' && { show_ecommerce: true }),
      ...(mode === 'catering' && { show_catering: true }),
      ...(mode === 'pickup' && { show_pickup: true }),
      lat,
      long,
    });
    // An empty list gives undefined, and `register` then leaves the store alone.
    return nearest?.id;
  } catch {
    return undefined;
  }
}
