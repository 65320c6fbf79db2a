import type { Transition } from '@uirouter/react';
import { reaction } from 'mobx';
import type { Id } from '../../../shared/records/common';
import { succeeds } from '../../../shared/util/succeeds';
import { loadActionsQuietly } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import { getCartVersion } from '../core/cartLock';
import type { ListFields } from '../core/optimisticList';
import type { OrderEditMode } from './orderEditMode';
import { hasOrderedLines, ORDER_STATE, OrderEditTab } from './orderEditTab';
import { RegularCart } from './regularCart';
import { SetAsideChanges } from './setAsideChanges';

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    /** The cart holds an order, or the shopper has returned from the pages of the edit. */
    checkOrderEdit: [];
  }
}

/** Delay in milliseconds between a page change and the check of the order. */
const CHECK_DELAY = 1000;

/** Loads the code of order edit mode and runs the step. Resolves to whether it succeeded. */
const runStep = (services: Services, step: (editMode: OrderEditMode) => Promise<void>) =>
  succeeds(loadActionsQuietly().then((code) => step(services.get(code.OrderEditMode))));

/** Ends order edit mode if the order can no longer be modified, or if the shopper leaves the pages of the edit. */
export function registerOrderEditListeners(services: Services) {
  const { auth, cartStoreService, offline, rootScope, router } = services;
  const tab = services.get(OrderEditTab);
  let timer: ReturnType<typeof setTimeout> | undefined;

  function scheduleCheck() {
    clearTimeout(timer);
    timer = setTimeout(() => {
      if (rootScope.modifyingOrder) void runStep(services, (editMode) => editMode.check());
    }, CHECK_DELAY);
  }

  function handlePage(name = '') {
    // The shopper returns to his page once he is online again.
    if (offline.isOfflinePageShown) return;
    const isDone = name === 'main.checkout.confirmation';
    const { statePrefix } = tab;
    rootScope.isTemporaryModifyExpired = !(isDone || !statePrefix || name.includes(statePrefix));
    if (!isDone) scheduleCheck();
  }

  /** Hides the first page while the check decides whether to redirect to the order. */
  async function endExpiredEdit() {
    rootScope.isRedirecting = true;
    await cartStoreService.getShoppingList(true).catch(() => {});
    if (cartStoreService.fields) await runStep(services, (editMode) => editMode.check());
    rootScope.isRedirecting = false;
  }

  /**
   * Ends the edit before another page opens, because changes made there would affect the order. Asks first if there are
   * unsaved changes.
   */
  async function endEditOnLeave(transition: Transition, id: Id) {
    let hasUnsavedChanges = false;
    const hasEnded = await runStep(services, async (editMode) => {
      hasUnsavedChanges = editMode.hasUnsavedChanges;
      if (!hasUnsavedChanges) await editMode.cancelOrderModification(null);
    });
    const isAtOrder = transition.to().name?.startsWith(ORDER_STATE);
    if (!hasUnsavedChanges) return !hasEnded || isAtOrder || router.stateService.target(ORDER_STATE, { id });
    // After the URL has been restored.
    transition.promise.catch(() => runStep(services, (editMode) => editMode.confirmCancel()));
    return false;
  }

  rootScope.on('checkOrderEdit', scheduleCheck);
  router.transitionService.onBefore({}, (transition) => {
    const { statePrefix } = tab;
    const id = cartStoreService.fields?.order?.id;
    const [from = '', to = ''] = [transition.from().name, transition.to().name];
    const isLeaving =
      statePrefix &&
      hasOrderedLines(statePrefix) &&
      from.includes(statePrefix) &&
      !to.includes(statePrefix) &&
      tab.isActive;
    return !id || !isLeaving || offline.isOffline || endEditOnLeave(transition, id);
  });
  router.transitionService.onSuccess({}, (transition) => handlePage(transition.to().name));
  const firstPage = router.transitionService.onSuccess(
    {},
    () => {
      firstPage();
      // After an expired session the edit continues once the shopper has logged in again.
      const isLoggedOut = auth.user?.status === 'trial' && !hasOrderedLines(tab.statePrefix);
      if (rootScope.isTemporaryModifyExpired && tab.isActive && !isLoggedOut) void endExpiredEdit();
    },
    // Runs after the listener that reveals the page.
    { priority: -1 },
  );
  // After the hosted checkout, the page may come from the back/forward cache.
  window.addEventListener('pageshow', ({ persisted }) => {
    if (persisted) handlePage(router.globals.current.name);
  });
  syncWithOtherPages(services);
}

/** Handles an edit that began or ended elsewhere: in another tab, on another device or at the hosted checkout. */
function syncWithOtherPages(services: Services) {
  const { cartStoreService, get, legacyStorage } = services;
  const [setAside, regularCart, tab] = [get(SetAsideChanges), get(RegularCart), get(OrderEditTab)];
  let syncedVersion = getCartVersion(legacyStorage);
  let isStale = false;
  let isSyncing = false;

  /** Handles changes that were pending when another cart replaced theirs. `before` is the previous cart. */
  function handlePendingChanges(before: ListFields | null) {
    const { previousCartChanges, misdirectedChanges } = cartStoreService.takeSetAsideChanges();
    // The snapshot is read only if needed: parsing a large cart takes some milliseconds.
    const snapshot = previousCartChanges.length || misdirectedChanges.length ? regularCart.snapshot : undefined;
    setAside.add(previousCartChanges, snapshot?.at);
    if (!misdirectedChanges.length) return regularCart.update();
    const isOthersOrder = !tab.isActive && !hasOrderedLines(tab.statePrefix);
    const target = before?.order ? (isOthersOrder ? 'othersOrder' : 'order') : 'regularCart';
    void runStep(services, (editMode) => editMode.moveMisdirectedItems(misdirectedChanges, target, snapshot));
  }

  async function sync() {
    isSyncing = true;
    isStale = false;
    const isDone = await runStep(services, (editMode) => editMode.sync());
    isSyncing = false;
    isStale ||= !isDone;
  }

  reaction(
    () => cartStoreService.unsentItems,
    (items) => {
      const { fields } = cartStoreService;
      if (fields && !fields.order) setAside.discard(items);
    },
  );
  reaction(
    () => cartStoreService.fields,
    (cart, before) => {
      handlePendingChanges(before);
      const version = getCartVersion(legacyStorage);
      isStale ||= version !== syncedVersion || cart?.order?.id !== before?.order?.id;
      const isUnsettled = cart && !cart.order && (regularCart.isUnsettled || setAside.lines.length);
      if (isSyncing || !(isStale || isUnsettled)) return;
      syncedVersion = version;
      void sync();
    },
  );
}
