import { type ReactStateDeclaration, UIView } from '@uirouter/react';
import type { User } from '../../../shared/records/user';
import { page } from '../../../shell/page';
import type { Services } from '../../../shell/services';
import { checkoutPage } from '../core/checkoutVisit';
import { addressEntry, reservationConfirmationEntry, reservationEntry } from '../core/entering';
import { texts } from './texts';

const data = { requireRegistered: true, requireTLAccountLink: true, title: texts.schedule };

/** A step has the shopper's whole profile. */
function Step(_props: { userProfile: Partial<User> }) {
  return null;
}

/** Where and when an order comes, on the older pages. */
const reservationPages = (services: Services): ReactStateDeclaration[] => [
  {
    name: 'main.checkout.reservation',
    data,
    ...checkoutPage(() => <UIView name="reservation" />),
    ...reservationEntry(services),
  },
  {
    name: 'main.checkout.reservation.address',
    data,
    ...page(Step, { userProfile: () => services.auth.getProfile() }, 'reservation@main.checkout.reservation'),
    ...addressEntry(services),
  },
  {
    name: 'main.checkout.reservation.confirmation',
    data,
    ...page(Step, { userProfile: () => services.auth.getProfile() }, 'reservation@main.checkout.reservation'),
    ...reservationConfirmationEntry(services),
  },
];

export default reservationPages;
