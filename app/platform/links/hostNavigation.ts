/*
 * Turns an event type and an optional address into one effect: a user reload whose promise is
 * returned, a side cart broadcast, or a route push; empty or unparsable addresses do nothing.
 */
import type { Services } from '../../shell/services';
import { EventType } from '../comm/eventType';
import { toShopRoute } from './toShopRoute';

/** Handles navigation events from host pages and from in-app windows. */
export function handleHostNavigation({ auth, getHistory, rootScope }: Services, eventType: EventType, url = '') {
  const { origin } = window.location;
  if (eventType === EventType.RELOADUSER) return auth.reloadIfUserChanged();
  if (eventType === EventType.OPENSIDECART) rootScope.broadcast('sideCart', 'open');
  else if (url && URL.canParse(url, origin)) getHistory().push(toShopRoute(new URL(url, origin)));
}
