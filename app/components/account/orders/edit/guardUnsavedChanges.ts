import { UnsavedWork } from '../../../../platform/offline/unsavedWork';
import { returnsAfterLogin } from '../../../../platform/session/sessionEnd';
import { sameId } from '../../../../shared/records/common';
import type { Services } from '../../../../shell/services';
import { Orders } from '../orders';
import type { OrderEdit } from './orderEdit';

export const EDIT_STATE = 'main.account.orderHistory.order.edit';

/**
 * Whichever way leads out of the editor, no change is lost without a question. One that leads into it again keeps them.
 * Returns what ends it.
 */
export function guardUnsavedChanges({ get, rootScope, router }: Services, edit: OrderEdit) {
  const listening = new AbortController();
  const { signal } = listening;
  const handleBeforeUnload = (event: Event) => edit.isUnsaved && !edit.isLoggingIn && event.preventDefault();
  window.addEventListener('beforeunload', handleBeforeUnload, { signal });
  const handlePageHide = () => edit.isUnsaved && edit.isLoggingIn && get(Orders).storeStash(edit.stash);
  window.addEventListener('pagehide', handlePageHide, { signal });
  const stops = [
    get(UnsavedWork).register(() => edit.isUnsaved),
    rootScope.on('auth', (...[event]) => {
      if (event !== 'userLoggingOut') return;
      edit.isLoggingIn = returnsAfterLogin();
      if (!edit.isLoggingIn) listening.abort();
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
      const target = transition.targetState();
      edit.confirmLeave(() => router.stateService.go(target.name(), target.params(), target.options()));
      return false;
    }),
  ];
  return () => {
    listening.abort();
    for (const stop of stops) stop();
  };
}
