/*
 * Collects the fields that describe who caused an event and where: user, store, visit and
 * platform. User and session come from the queued event, not from the current login state, while
 * the retailer code and platform come from the configuration. Only `getUserInfo` is asynchronous,
 * because it waits for the trial id and the visit token.
 */
import { isMobileApp, isMobileWeb, isNativeShellRuntime } from '../../shell/platformChecks';
import type { Services } from '../../shell/services';
import type { QueuedEvent } from '../dispatcher/analyticsDispatcher';
import { VisitToken } from './visitToken';

export type UserInfo = Awaited<ReturnType<typeof getUserInfo>>;

/** User, store and visit fields for events. */
export async function getUserInfo(services: Services, { user, sessionId }: QueuedEvent) {
  const { anonymousIdService, config, get } = services;
  const { shortCode } = config.env;
  const { store, context } = user ?? {};
  const { address } = store ?? {};
  // Without a user the retailer and session fields remain, `is_loyalty_user` is false and the user
  // and store fields are undefined.
  const userFields = {
    is_loyalty_user: Boolean(user?.loyalty_cards?.length),
    is_trellisco_member: user?.tl_linked,
    user_id: user && `${shortCode}_${user.id}`,
    tl_user_id: user?.tl_user_id,
    user_status: user?.status,
    usersession_id: sessionId,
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
  const toUndefined = () => undefined;
  // Both ids are requested in parallel. Each failure is caught separately, so it costs the event
  // one field and doesn't reject the whole result.
  const [trial_id, visit_token] = await Promise.all([
    anonymousIdService.getId().catch(toUndefined),
    get(VisitToken).getToken().catch(toUndefined),
  ]);
  return { ...userFields, ...(trial_id && { trial_id }), ...(visit_token && { visit_token }) };
}

/** Retailer's ids of a registered shopper. Empty for a guest. */
export function getRetailerIds({ user }: QueuedEvent) {
  // A user without a status counts as a guest, like one with the status 'trial'.
  if (!user?.status || user.status === 'trial') return {};
  // `loyalty_id` is null if no card is marked as primary, even if the shopper has other cards.
  return {
    user_ext_id: user.ext_id,
    loyalty_id: user.loyalty_cards?.find((card) => card.primary_card)?.card_number ?? null,
    store_ext_id: user.store?.ext_id,
  };
}

export function getPlatformFields({ config }: Services) {
  const isApp = isMobileApp();
  // The app check comes first, so an app is reported as 'mobile_app' whatever `isMobileWeb` would
  // say. `mobile_app_type` is absent in browsers.
  return {
    platform: config.env.platform || 'core',
    experience: isApp ? 'mobile_app' : isMobileWeb(config) ? 'mobile_web' : 'desktop',
    ...(isApp && { mobile_app_type: isNativeShellRuntime() ? 'capacitor' : 'cordova' }),
  };
}
