import type { BotCheck } from '../../../../platform/session/authApi';
import type { Services } from '../../../../shell/services';
import { Membership } from '../../../membership/express/membership';
import { recoverLostLogin } from '../../login/logIn';
import type { RegisterFormProps, RegistrationAccount } from './registrationAccount';

interface RegisterOptions extends Pick<RegisterFormProps, 'trigger'> {
  recaptcha?: BotCheck;
  saveNotifications: () => Promise<unknown>;
}

/** Makes a registered shopper of the guest, with all that belongs to it: one step after the other, the first has to hold. */
export async function register(
  services: Services,
  typed: RegistrationAccount,
  sending: RegisterOptions,
): Promise<void> {
  const { analytics, anonymousIdService, auth, cartService, config, get, rootScope, userAnalytics } = services;
  const { recaptcha, saveNotifications, trigger } = sending;
  const storeNumber = await findDefaultStore(services, typed.delivery_address);
  const account = {
    ...typed,
    loyalty_cards: typed.loyalty_cards.filter(({ card_number }) => card_number),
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
    await auth.updateProfile(account).catch(async (failure) => {
      await recoverLostLogin(services, failure);
      await auth.fetch();
    });
    await saveNotifications();
    await anonymousIdService.updateBackendId();
    if (storeNumber) {
      await auth.setContext({ storeNumber });
      auth.sendUserUpdatedStore();
      auth.sendAvailableStoreContexts();
      await cartService.fetch();
    }
  } catch (failure) {
    logAttempt(false);
    throw failure;
  }
  logAttempt(true);
  rootScope.broadcast('registered');
  analytics.logFBUserRegistered();
  if (config.tlExpress.enabled) void get(Membership).refresh();
  if (account.enterprise_subscription_code)
    analytics.logSegmentEvent('subscription.redeem_gift_code', { success: true, source: 'registration' });
}

/** The store that is nearest to the shopper, while he has neither a store nor goods. He is registered without one too. */
async function findDefaultStore(services: Services, address: RegistrationAccount['delivery_address']) {
  const { auth, cartService, config, storesService } = services;
  if (!config.enableDefaultStoreFromAddress || auth.getContext().storeNumber || cartService.countItems())
    return undefined;
  const { address1, city, province, postal_code = '' } = address;
  const mode = auth.getCurrentShoppingMode();
  try {
    const text = address1 && city && province ? [address1, city, province, postal_code].join(', ') : postal_code;
    const { latitude: lat, longitude: long } = await storesService.getAddressCoordinates(text);
    const [nearest] = await storesService.fetch({
      ...(mode !== 'instore' && { show_ecommerce: true }),
      ...(mode === 'catering' && { show_catering: true }),
      ...(mode === 'pickup' && { show_pickup: true }),
      lat,
      long,
    });
    return nearest?.id;
  } catch {
    return undefined;
  }
}
