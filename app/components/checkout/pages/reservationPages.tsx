/*
 * Builds the router states for choosing an address and a time. The parent state redirects to its
 * address child, and both children fill the `reservation` view inside the parent page, entering
 * only after the profile request in `step` has resolved.
 */
import type { ReactStateDeclaration } from '@uirouter/react';
import type { ComponentType } from 'react';
import { pageView } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { checkoutPage } from '../core/checkoutVisit';
import { addressEntry, reservationConfirmationEntry, reservationEntry } from '../core/pageEntries';
import { AddressStep } from './reservation/AddressStep';
import { ReservationPage } from './reservation/ReservationPage';
import { TimeStep } from './reservation/TimeStep';
import { texts } from './texts';

const data = { requireRegistered: true, requireTLAccountLink: true, title: texts.schedule };

/** States of the old checkout for address and timeslot. */
const reservationPages = (services: Services): ReactStateDeclaration[] => {
  /** Loads the complete profile first. */
  const step = (Step: ComponentType) => ({
    ...pageView(Step, {}, 'reservation@main.checkout.reservation'),
    resolve: { userProfile: () => services.auth.getProfile() },
  });
  // The entries are spread last, so a key they return replaces the whole value set before it; a
  // `resolve` among them would drop the profile request of `step`.
  return [
    {
      name: 'main.checkout.reservation',
      data,
      redirectTo: 'main.checkout.reservation.address',
      ...checkoutPage(ReservationPage),
      ...reservationEntry(services),
    },
    {
      name: 'main.checkout.reservation.address',
      data,
      ...step(AddressStep),
      ...addressEntry(services),
    },
    {
      name: 'main.checkout.reservation.confirmation',
      data,
      ...step(TimeStep),
      ...reservationConfirmationEntry(services),
    },
  ];
};

export default reservationPages;
