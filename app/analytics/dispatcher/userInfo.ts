/*
 * Collects the facts about shopper and platform that go out with events. getUserInfoAnalytics
 * waits for two ids and so returns a promise, while the other two functions answer at once.
 * Missing parts of the user record give undefined, null or no key, depending on the field.
 */
import { hasLoyaltyCard } from '../../platform/session/shopperFacts';
import { isMobileApp, isMobileWeb, isNativeShellRuntime } from '../../shell/platformChecks';
import type { Services } from '../../shell/services';

export type UserInfo = Awaited<ReturnType<typeof getUserInfoAnalytics>>;

/** The shopper as events name him. He is read at once: by the time the rest is there he may have changed. */
export async function getUserInfoAnalytics(services: Services) {
  const { analyticsDispatcher, anonymousIdService, auth, config } = services;
  const { shortCode } = config.env;
  const { user } = auth;
  const { store, context } = user ?? {};
  const { address } = store ?? {};
  // With shortCode "ab" and user 7, user_id is "ab_7"; without a user it is undefined, not
  // "ab_undefined".
  const known = {
    is_loyalty_user: hasLoyaltyCard(services),
    is_trellisco_member: user?.tl_linked,
    user_id: user && `${shortCode}_${user.id}`,
    tl_user_id: user?.tl_user_id,
    user_status: user?.status,
    usersession_id: auth.getSessionId(),
    retailer_code: shortCode,
    store_id: store?.id,
    store_zip: address?.postal_code,
    store_city: address?.city,
    store_country: address?.country,
    store_province: address?.province,
    group: { retailer_code: shortCode },
    shopping_mode: context?.intent,
    zip_code: context?.deliveryPostalCode,
    user_city: context?.city,
    user_province: context?.province_short || context?.province,
  };
  const orNone = () => undefined;
  // Both ids are fetched side by side. A rejection of either becomes undefined, so it can't cost
  // the event the known fields.
  const [trial_id, visit_token] = await Promise.all([
    anonymousIdService.getId().catch(orNone),
    analyticsDispatcher.expiryToken.getToken().catch(orNone),
  ]);
  return { ...known, ...(trial_id && { trial_id }), ...(visit_token && { visit_token }) };
}

/** A registered shopper by the ids that the retailer knows. */
export function getEnrichedUserData({ auth }: Services) {
  const { user } = auth;
  // Guests and trial users get an empty object, which adds no keys when it is spread into other
  // data.
  if (!user?.status || user.status === 'trial') return {};
  // loyalty_id is null if no card is marked as primary, even when the user has other cards.
  return {
    user_ext_id: user.ext_id,
    loyalty_id: user.loyalty_cards?.find((card) => card.primary_card)?.card_number ?? null,
    store_ext_id: user.store?.ext_id,
  };
}

/**
 * The app check comes before the one for mobile web, so the app is never reported as mobile_web.
 * mobile_app_type is left out in browsers.
 */
export function getPlatformExperienceMetadata({ config }: Services) {
  const isApp = isMobileApp();
  return {
    platform: config.env.platform || 'core',
    experience: isApp ? 'mobile_app' : isMobileWeb(config) ? 'mobile_web' : 'desktop',
    ...(isApp && { mobile_app_type: isNativeShellRuntime() ? 'capacitor' : 'cordova' }),
  };
}
