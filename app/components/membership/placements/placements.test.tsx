/*
 * Runs the placements against services started by the testing helpers, mostly with a signed-in
 * shopper whose `membership` decides which texts appear. Components rendered alone get their
 * services through `ServicesContext`, while the header and dialog test opens a whole page. The
 * countdown needs no services, just fake timers.
 */
import { act, render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { ProfileName } from '../../../../sandbox/profiles';
import { ServicesContext } from '../../../shell/services';
import { clickButton, type Shopper, startServices } from '../../../testing';
import { openMembership } from '../testing';
import { TlExpressCheckout } from './TlExpressCheckout';
import { TlExpressCountDown } from './TlExpressCountDown';
import { TlExpressTimeslot } from './TlExpressTimeslot';

/**
 * Waits for `hasLoaded` because `TlExpressTimeslot` renders nothing before it. `shopper` is spread
 * last, so a test can override the defaults.
 */
async function open(shopper: Shopper, profile: ProfileName = 'membership') {
  const shop = startServices('/404', { profile, shopper: { signedIn: true, intent: 'delivery', ...shopper } });
  await waitFor(() => expect(shop.services.express.hasLoaded).toBe(true));
  return shop;
}

test('time slots and checkout share the opt-in and show the amount missing for free delivery', async () => {
  const { services } = await open({ membership: 'never' });
  render(
    <ServicesContext value={services}>
      <TlExpressTimeslot cartTotal="20.50" />
      <TlExpressCheckout cartTotal="20.50" />
    </ServicesContext>,
  );
  // The label of the time slots. The checkout's label has an extra "your", which is how the
  // queries below tell the two checkboxes apart.
  const label = "You're ready to sign up for FREE delivery with Trellisco Express";
  await userEvent.click(
    screen.getByRole('checkbox', { name: 'Yes, I want to try Trellisco Express for FREE delivery!' }),
  );
  // 35 minus 20.50 leaves 14.50. Two matches prove that one click opted in both components.
  expect(screen.getAllByText('Add $14.50 for free delivery.')).toHaveLength(2);
  // Opts out again through the checkout, so the selected label must vanish from the time slots
  // too.
  await userEvent.click(screen.getByRole('checkbox', { name: /your FREE delivery with/ }));
  expect(screen.queryByRole('checkbox', { name: label })).toBeNull();
  await clickButton('Get Free Delivery');
  expect(screen.getByRole<HTMLInputElement>('checkbox', { name: label }).checked).toBe(true);
});

// A cart of 35.00 leaves 0 cents missing, which counts as reached, so the thank-you appears. At
// 30.00, 500 cents are missing, hence "$5.00".
test.each([
  ['year', '35.00', ['You have Trellisco Express!', 'Thank you for being a member.']],
  ['trial', '30.00', ['You have Trellisco Express!', 'Add $5.00 for free delivery.']],
] as const)(
  'with the membership "%s" and a cart of %s, the checkout shows the member texts',
  async (membership, cartTotal, lines) => {
    const { services } = await open({ membership });
    const { container } = render(
      <ServicesContext value={services}>
        <TlExpressCheckout cartTotal={cartTotal} />
      </ServicesContext>,
    );
    // `section > p` takes only direct children, and the matches come in document order, so this
    // checks the order of the lines as well.
    expect([...container.querySelectorAll('h3, section > p')].map(({ textContent }) => textContent?.trim())).toEqual([
      ...lines,
      'Delivered by',
    ]);
    expect(screen.queryByRole('button')).toBeNull();
  },
);

test('the countdown starts at four minutes and stops at 0', () => {
  vi.useFakeTimers();
  // Registered before the first assertion, so that real timers return even if the test fails.
  onTestFinished(() => void vi.useRealTimers());
  const { container } = render(<TlExpressCountDown />);
  const advance = (seconds: number) => {
    // Each second gets its own `act`, so React applies one tick before the next is due.
    for (let second = 0; second < seconds; second++) act(() => vi.advanceTimersByTime(1000));
    return container.textContent;
  };
  // The calls run from left to right and add up to 0, 1, 239, 240 and 241 seconds. 240 seconds are
  // the four minutes, and the last call shows that the display doesn't go below zero.
  expect([advance(0), advance(1), advance(238), advance(1), advance(1)]).toEqual([
    '04:00',
    '03:59',
    '00:01',
    '00:00',
    '00:00',
  ]);
});

test('the header shows the offer, and the dialog after the first order opens once', async () => {
  const everywhere = { pickup: { enabled: true } };
  const { services } = openMembership('/', {}, { placements: { firstOrder: everywhere } });
  services.legacyStorage.setItem('express.placements.firstOrder', true);
  await screen.findByText('Get Free Delivery with Trellisco Express for 2 Weeks!');
  await waitFor(() => expect(document.querySelector('#tlExpressModal')).not.toBeNull());
  // Checked without waiting: the acknowledgement must already be stored when the dialog is in the
  // document.
  expect(services.legacyStorage.getItem('pickup::tlExpressFirstOrderAcknowledged')).toBe(true);
});

test('a shop without the membership sends no membership requests', async () => {
  // The shopper has a yearly membership, so the missing requests can't be explained by the shopper
  // having none.
  const { services } = startServices('/', { shopper: { signedIn: true, intent: 'pickup', membership: 'year' } });
  // Without a replacement implementation the spy still calls the real `fetch` and merely records
  // the calls.
  const request = vi.spyOn(globalThis, 'fetch');
  await waitFor(() => expect(services.router.stateService.current.name).toBe('main.home'));
  // Awaited so that a request made by `init` would be recorded before the calls are read.
  await services.express.init();
  expect(request.mock.calls.filter(([url]) => String(url).includes('/subscriptions'))).toEqual([]);
  expect(services.express.shouldShowDynamicPlacement('sidecart')).toBe(false);
});
