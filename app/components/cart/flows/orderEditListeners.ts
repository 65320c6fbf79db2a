import type { Transition } from '@uirouter/react';
import { reaction } from 'mobx';
import type { Id } from '../../../shared/records/common';
import { succeeds } from '../../../shared/util/succeeds';
import { loadActionsQuietly } from '../../../shell/lazyLoading';
import type { Services } from '../../../shell/services';
import { getCartVersion } from '../core/cartLock';
import { OrderEditTab, hasOrderedLines, ORDER_STATE } from './orderEditTab';
import { SetAsideItems } from './setAsideItems';
import type { OrderEditMode } from './orderEditMode';
import { LastSeenCart } from './lastSeenCart';

/** Milliseconds that a page has to itself before the order is looked at. */
const CHECK_DELAY = 1000;

/** Answers whether it has worked. */
const runStep = (services: Services, step: (change: OrderEditMode) => Promise<void>) =>
  succeeds(loadActionsQuietly().then((code) => step(services.get(code.OrderEditMode))));

/** Sees to it that a placed order leaves the cart again: when it can't be changed any more, or the shopper has gone on. */
export function registerOrderEditListeners(services: Services) {
  const { appEventBus, auth, cartService, cartStoreService, offline, rootScope, router } = services;
  const tab = services.get(OrderEditTab);
  let timer: ReturnType<typeof setTimeout> | undefined;

  function scheduleCheck() {
    clearTimeout(timer);
    timer = setTimeout(() => {
      if (rootScope.modifyingOrder) void runStep(services, (change) => change.check());
    }, CHECK_DELAY);
  }

  function handlePage(name = '') {
    // Whoever has lost the connection comes back to where he was.
    if (offline.isOfflinePageShown) return;
    const isDone = name === 'main.checkout.confirmation';
    const { statePrefix } = tab;
    rootScope.isTemporaryModifyExpired = !(isDone || !statePrefix || name.includes(statePrefix));
    if (!isDone) scheduleCheck();
  }

  /** A page opened by its address doesn't show when the shopper is about to be taken to his order. */
  async function endExpiredEdit() {
    rootScope.isRedirecting = true;
    await cartStoreService.getShoppingList(true).catch(() => {});
    if (cartStoreService.fields) await runStep(services, (change) => change.check());
    rootScope.isRedirecting = false;
  }

  /** What was pressed on another page would go with the change: that ends first. Who has changed something is asked. */
  async function endEditOnLeave(transition: Transition, id: Id) {
    let isAsked = false;
    const isOver = await runStep(services, async (change) => {
      isAsked = change.hasUnsavedChanges;
      if (!isAsked) await change.cancelOrderModification(null);
    });
    const isAtOrder = transition.to().name?.startsWith(ORDER_STATE);
    if (!isAsked) return !isOver || isAtOrder || router.stateService.target(ORDER_STATE, { id });
    // Once the page has its address again.
    transition.promise.catch(() => runStep(services, (change) => change.confirmCancel()));
    return false;
  }

  appEventBus.on('cancel-order-modification', () => void cartService.cancelOrderModification().catch(() => {}));
  appEventBus.on('auto-cancel-modification', scheduleCheck);
  router.transitionService.onBefore({}, (transition) => {
    const { statePrefix } = tab;
    const id = cartStoreService.fields?.order?.id;
    const [from = '', to = ''] = [transition.from().name, transition.to().name];
    const isLeft = statePrefix && hasOrderedLines(statePrefix) && from.includes(statePrefix) && !to.includes(statePrefix) && tab.isActive;
    return !id || !isLeft || offline.isOffline || endEditOnLeave(transition, id);
  });
  router.transitionService.onSuccess({}, (transition) => handlePage(transition.to().name));
  const firstPage = router.transitionService.onSuccess(
    {},
    () => {
      firstPage();
      // Whose session has ended goes on when he has signed in again.
      const isWaiting = auth.user?.status === 'trial' && !hasOrderedLines(tab.statePrefix);
      if (rootScope.isTemporaryModifyExpired && tab.isActive && !isWaiting) void endExpiredEdit();
    },
    // The page is uncovered before.
    { priority: -1 },
  );
  // Back from the hosted checkout the browser may show the page as it was left.
  window.addEventListener('pageshow', ({ persisted }) => {
    if (persisted) handlePage(router.globals.current.name);
  });
  syncWithOtherPages(services);
}

/** The change may have begun or ended without this page: in another tab, or at the hosted checkout. */
function syncWithOtherPages(services: Services) {
  const { cartStoreService, get, legacyStorage } = services;
  const [left, own] = [get(SetAsideItems), get(LastSeenCart)];
  let followed = getCartVersion(legacyStorage);
  let isBehind = false;
  let isFollowing = false;
  reaction(
    () => cartStoreService.unsentItems,
    (items) => {
      const { fields } = cartStoreService;
      if (fields && !fields.order) left.discard(items);
    },
  );
  reaction(
    () => cartStoreService.fields,
    (cart, before) => {
      const { previousCartItems, misdirectedItems } = cartStoreService.takeSetAsideItems();
      const { snapshot } = own;
      left.add(previousCartItems, snapshot?.at);
      if (misdirectedItems.length)
        void runStep(services, (change) => change.removeMisdirectedItems(misdirectedItems, Boolean(before?.order), snapshot));
      else own.update();
      const turn = getCartVersion(legacyStorage);
      isBehind ||= turn !== followed || cart?.order?.id !== before?.order?.id;
      const isSomethingKept = cart && !cart.order && (own.hasBackup || own.isOutdated || left.items.length);
      if (isFollowing || !(isBehind || isSomethingKept)) return;
      isFollowing = true;
      isBehind = false;
      followed = turn;
      void runStep(services, (change) => change.sync()).then((isDone) => {
        isFollowing = false;
        isBehind ||= !isDone;
      });
    },
  );
}
