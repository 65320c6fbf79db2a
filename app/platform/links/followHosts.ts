import type { Services } from '../../shell/services';
import { shopRoute } from './shopRoute';

/** Whoever shares the page, and the windows that lie over the phone app, may lead the shopper on, and hear where he is. */
export function followHosts({ auth, getHistory, kovraCommService, rootScope }: Services) {
  const { LOCATIONCHANGE, NAVIGATETOURL, OPENSIDECART, RELOADUSER } = kovraCommService.EventType;
  kovraCommService.listen(NAVIGATETOURL, ({ data }) => {
    const { origin } = window.location;
    const url = data.payload?.url;
    if (URL.canParse(url, origin)) getHistory().push(shopRoute(new URL(url, origin)));
  });
  kovraCommService.listen(RELOADUSER, () => void auth.reloadIfUserChanged().catch(() => {}));
  kovraCommService.listen(OPENSIDECART, () => rootScope.broadcast('sideCart', 'open'));

  let old_url = window.location.href;
  getHistory().listen(() => {
    const new_url = window.location.href;
    if (new_url !== old_url)
      kovraCommService.send({ eventType: LOCATIONCHANGE, payload: { old_url, new_url, platform: 'mobile-app' } });
    old_url = new_url;
  });
}
