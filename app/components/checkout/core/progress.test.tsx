/*
 * Renders `ProgressIndicator` at the payment step and checks that the completed segments link back
 * to their pages, that phones get no links, and that the texts are the same on both.
 */
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { ServicesContext } from '../../../shell/services';
import { startServices } from '../../../testing';
import { CheckoutVisit } from './checkoutVisit';
import { ProgressIndicator } from './ProgressIndicator';

test.each([
  { phone: false, links: ['/checkout/cart', '/checkout/reservation/confirmation'] },
  { phone: true, links: [] },
])('completed segments are links, except on phones (phone: $phone)', ({ phone, links }) => {
  const { services } = startServices('/404', { profile: 'olderCheckout', phone });
  const { progressSegments } = services.get(CheckoutVisit);
  render(
    <ServicesContext value={services}>
      <ProgressIndicator segments={progressSegments} currentSegment="checkout-payment" />
    </ServicesContext>,
  );
  // `queryAllByRole` gives an empty list where `getAllByRole` would throw, which the phone case
  // needs.
  expect(screen.queryAllByRole('link').map((link) => link.getAttribute('href'))).toEqual(links);
  // State, number and title run together in `textContent`.
  expect(screen.getAllByRole('listitem').map(({ textContent }) => textContent)).toEqual([
    'CompleteReview Cart',
    'CompleteSchedule',
    'In Progress3Pay',
    'Incomplete4Order Complete',
  ]);
});
