/*
 * Couples an edit's unsaved state to page unloads, logouts and router transitions. A logout sets
 * edit.isSigningIn, and from then on an unload stores the stash instead of prompting. A transition
 * is let through, let through with a stash for the same order, or cancelled until the question is
 * answered.
 */
import { UnsavedWork } from '../../../../platform/offline/unsavedWork';
import { returnsAfterLogin } from '../../../../platform/session/sessionEnd';
import { sameId } from '../../../../shared/records/common';
import type { Services } from '../../../../shell/services';
import { Orders } from '../orders';
import type { OrderEdit } from './orderEdit';

export const EDIT = 'main.account.orderHistory.order.edit';

/**
 * Whichever way leads out of the editor, no change is lost without a question. One that leads into it again keeps them.
 * Returns what ends it.
 */
export function holdChanges({ get, rootScope, router }: Services, edit: OrderEdit) {
  // One signal serves both window listeners, so the logout branch and the returned function can
  // each remove them, and a second abort does nothing.
  const listening = new AbortController();
  const { signal } = listening;
  const askBrowser = (event: Event) => edit.isUnsaved && !edit.isSigningIn && event.preventDefault();
  window.addEventListener('beforeunload', askBrowser, { signal });
  const keep = () => edit.isUnsaved && edit.isSigningIn && get(Orders).storeStash(edit.stash);
  window.addEventListener('pagehide', keep, { signal });
  const stops = [
    get(UnsavedWork).register(() => edit.isUnsaved),
    rootScope.on('auth', (...[event]) => {
      if (event !== 'userLoggingOut') return;
      edit.isSigningIn = returnsAfterLogin();
      if (!edit.isSigningIn) listening.abort();
    }),
    router.transitionService.onBefore({ exiting: EDIT }, (transition) => {
      if (!edit.isUnsaved) return true;
      if (transition.entering().some(({ name }) => name === EDIT) && sameId(transition.params().id, edit.order.id)) {
        get(Orders).orderEditItemStash = edit.stash;
        return true;
      }
      // The target is read before the cancel so that the callback can repeat the same navigation.
      // The repeat runs this hook again and passes only if edit.isUnsaved is false by then.
      const target = transition.targetState();
      edit.askToLeave(() => router.stateService.go(target.name(), target.params(), target.options()));
      return false;
    }),
  ];
  return () => {
    listening.abort();
    for (const stop of stops) stop();
  };
}
