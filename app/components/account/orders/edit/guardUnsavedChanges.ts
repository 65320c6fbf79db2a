/*
 * Ties one order edit to the browser's unload events, the logout event and the router, and reads
 * the edit's state when each one fires. The logout listener sets edit.isLoggingIn, which switches
 * between the window listeners: beforeunload acts while it is false, pagehide while it is true.
 * Navigation inside the app passes through the transition hook instead.
 */
import { UnsavedWork } from '../../../../platform/offline/unsavedWork';
import { returnsAfterLogin } from '../../../../platform/session/sessionEnd';
import { sameId } from '../../../../shared/records/common';
import type { Services } from '../../../../shell/services';
import { EDIT_STATE } from '../../../cart/addOn/addingItems';
import { Orders } from '../orders';
import type { OrderEdit } from './orderEdit';

/**
 * Asks for confirmation before the editor is left with unsaved changes. Stashes them if the editor is reloaded or a
 * login unloads the page. Returns a function that removes the listeners.
 */
export function guardUnsavedChanges({ get, rootScope, router }: Services, edit: OrderEdit) {
  const listeners = new AbortController();
  const { signal } = listeners;
  const handleBeforeUnload = (event: Event) => edit.isUnsaved && !edit.isLoggingIn && event.preventDefault();
  window.addEventListener('beforeunload', handleBeforeUnload, { signal });
  const handlePageHide = () => edit.isUnsaved && edit.isLoggingIn && get(Orders).storeStash(edit.stash);
  window.addEventListener('pagehide', handlePageHide, { signal });
  const removers = [
    get(UnsavedWork).register(() => edit.isUnsaved),
    rootScope.on('auth', (...[event]) => {
      if (event !== 'userLoggingOut') return;
      edit.isLoggingIn = returnsAfterLogin();
      // Without a return after the login, both window listeners go, so the page unloads with
      // neither a prompt nor a stash.
      if (!edit.isLoggingIn) listeners.abort();
    }),
    router.transitionService.onBefore({ exiting: EDIT_STATE }, (transition) => {
      if (!edit.isUnsaved) return true;
      if (
        transition.entering().some(({ name }) => name === EDIT_STATE) &&
        sameId(transition.params().id, edit.order.id)
      ) {
        get(Orders).orderEditItemStash = edit.stash;
        return true;
      }
      // Returning false cancels this transition at once, and confirmLeave repeats it after a yes.
      // By then isFinished is set, so isUnsaved is false and the hook lets the repeat pass.
      const target = transition.targetState();
      edit.confirmLeave(() => router.stateService.go(target.name(), target.params(), target.options()));
      return false;
    }),
  ];
  return () => {
    listeners.abort();
    for (const remove of removers) remove();
  };
}
