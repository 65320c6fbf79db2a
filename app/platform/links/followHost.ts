import type { Services } from '../../shell/services';
import { EventType } from '../comm/eventType';
import { shopRoute } from './shopRoute';

/** Whoever shares the page, and the windows that lie over the phone app, may lead the shopper on. */
export function followHost({ auth, getHistory, rootScope }: Services, eventType: EventType, url = '') {
  const { origin } = window.location;
  if (eventType === EventType.RELOADUSER) return auth.reloadIfUserChanged();
  if (eventType === EventType.OPENSIDECART) rootScope.broadcast('sideCart', 'open');
  else if (url && URL.canParse(url, origin)) getHistory().push(shopRoute(new URL(url, origin)));
}
