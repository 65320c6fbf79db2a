import { reaction } from 'mobx';
import type { Services } from '../../shell/services';
import { replaceUrl } from '../../shell/urls';
import { ContextSync } from './contextSync';
import { CONTEXT_CHANGED_KEY } from './contextUpdates';

/** Storage key of the current shopper; removed on logout. */
const SHOPPER_KEY = 'shopper';

/** Makes the other tabs reload after a logout. */
export const clearStoredShopper = ({ legacyStorage }: Services) => legacyStorage.removeItem(SHOPPER_KEY);

const getShopper = ({ auth }: Services) => auth.user && `${auth.user.status} ${auth.user.id}`;

/** True if another tab has logged in: requests of this page now change the account. */
export function hasOtherTabLoggedIn(services: Services) {
  const shopper = services.legacyStorage.getItem(SHOPPER_KEY);
  return Boolean(shopper) && shopper !== getShopper(services) && !services.sessionToken.isPrivateMode();
}

/** Reloads the page after a login or logout in another tab, and re-fetches store, shopping mode and timeslot. */
export function syncWithOtherTabs(services: Services) {
  const { auth, get, legacyStorage, rootScope, router, sessionToken } = services;
  reaction(
    () => getShopper(services),
    (shopper) => {
      if (shopper && !sessionToken.isPrivateMode()) legacyStorage.setItem(SHOPPER_KEY, shopper);
    },
  );

  function sync() {
    const shopper = legacyStorage.getItem(SHOPPER_KEY);
    if (!auth.user || sessionToken.isPrivateMode()) return;
    if (shopper === getShopper(services)) return void get(ContextSync).refetch();
    const { globals, stateService } = router;
    // After a logout the reloaded page would only ask for a login.
    if (!shopper && globals.current.data?.requireRegistered)
      replaceUrl(router, stateService.href('main.home', {}, { inherit: false }) ?? '/');
    rootScope.reloadPage();
  }
  window.addEventListener('storage', ({ key }) => {
    if (key === `ls.${SHOPPER_KEY}` || key === `ls.${CONTEXT_CHANGED_KEY}`) sync();
  });
  // A page in the back/forward cache gets no `storage` events.
  window.addEventListener('pageshow', ({ persisted }) => {
    if (persisted) sync();
  });
}
