import { reaction } from 'mobx';
import { showAddress } from '../../shell/addresses';
import type { Services } from '../../shell/services';
import { CHOSEN } from './choices';

/** Says who shops in this browser; nobody right after a log-out. */
const KEY = 'shopper';

/** The other tabs hear of it. */
export const forgetShopper = ({ legacyStorage }: Services) => legacyStorage.removeItem(KEY);

/**
 * Tabs of one browser share their session: when another one has signed in or out, this one starts anew with it, and it
 * goes on at the store, in the way and for the time that were chosen there.
 */
export function followOtherTabs({ auth, authModule, legacyStorage, rootScope, router, sessionToken }: Services) {
  const own = () => auth.user && `${auth.user.status} ${auth.user.id}`;
  reaction(own, (shopper) => {
    if (shopper && !sessionToken.isPrivateMode()) legacyStorage.setItem(KEY, shopper);
  });

  function follow() {
    const shopper = legacyStorage.getItem(KEY);
    if (!auth.user || sessionToken.isPrivateMode()) return;
    if (shopper === own()) return void authModule.whatHolds.catchUp();
    const { globals, stateService } = router;
    // Else it would only ask for the next sign-in.
    if (!shopper && globals.current.data?.requireRegistered)
      showAddress(router, stateService.href('main.home', {}, { inherit: false }) ?? '/');
    rootScope.reloadPage();
  }
  window.addEventListener('storage', ({ key }) => {
    if (key === `ls.${KEY}` || key === `ls.${CHOSEN}`) follow();
  });
  // A page that the browser has kept aside has heard nothing.
  window.addEventListener('pageshow', ({ persisted }) => {
    if (persisted) follow();
  });
}
