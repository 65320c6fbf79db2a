/*
 * Builds router states from the shared services and hands URL parameters to the page components as
 * props. The timeslot and comparison pages set a title on entry and reset it on exit. The
 * comparison and transfer pages also make sure that the user has an intent.
 */
import type { ReactStateDeclaration } from '@uirouter/react';
import { pageView } from '../../shell/page';
import type { Services } from '../../shell/services';
import { CartListTransferPage } from '../lists/transfer/CartListTransferPage';
import { CompareCartPage } from './compare/CompareCartPage';
import { texts } from './texts';
import { TimeslotPage } from './timeslots/TimeslotPage';

/** The timeslot page, and pages that the retailer's web site redirects to before a change of context. */
export default function contextPages({ auth, config, titleService }: Services): ReactStateDeclaration[] {
  // An existing intent is kept. Nothing is returned, so the router doesn't wait for the save, and
  // a failed save doesn't block the page.
  function setDefaultMode() {
    if (!auth.getContext().intent) auth.setIntent(config.defaultShoppingContext).catch(() => {});
  }
  return [
    {
      name: 'main.timeslot',
      onEnter: () => void titleService.setTitle(texts.timeslot),
      onExit: () => titleService.resetTitle(),
      ...pageView(TimeslotPage, { redirect: (transition) => transition.params().redirect }),
    },
    {
      name: 'cartCompare',
      onEnter: () => {
        titleService.setTitle(texts.cartCompare);
        setDefaultMode();
      },
      onExit: () => titleService.resetTitle(),
      ...pageView(CompareCartPage, {
        // `Number` gives NaN for a missing parameter, which `||` turns into `undefined`, as it
        // does 0.
        updatedStoreId: (transition) => Number(transition.params().updatedStoreId) || undefined,
        redirectUrl: (transition) => transition.params().redirect,
      }),
    },
    {
      name: 'cartListTransfer',
      onEnter: setDefaultMode,
      ...pageView(CartListTransferPage, {
        initialContext: (transition) => transition.params().initialContext,
        updatedContext: (transition) => transition.params().updatedContext,
        redirectUrl: (transition) => transition.params().redirect,
      }),
    },
  ];
}
