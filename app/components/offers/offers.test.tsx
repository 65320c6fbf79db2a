/*
 * Tests offers across their services, tiles and dialogs against the sandbox server. Some tests
 * start just the services and render single components, others open a whole shop. Many of them
 * start a change without awaiting it, to compare the state shown at once with the state after the
 * server's answer. Failures, delays and lost responses are set up on the sandbox before the step
 * that they should affect.
 */
import { render, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Profiler } from 'react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { EventType } from '../../platform/comm/eventType';
import type { Offer } from '../../shared/records/offer';
import { ServicesContext } from '../../shell/services';
import { openShop, startServices } from '../../testing';
import { openBrowser } from '../../testingTabs';
import { checkoutCartContinue } from '../checkout/review/continueToCheckout';
import { TileCoupon } from '../product/itemTile/TileCoupon';
import { OfferCell } from './cells/OfferCell';
import { clipCoupon } from './clip/clipCoupon';
import { CouponUnclippedModalService } from './clip/couponUnclippedModalService';
import { OfferDetailsModalService } from './details/offerDetailsModalService';
import { OfferTile } from './tile/OfferTile';

const EMMA = { signedIn: true, intent: 'pickup' } as const;
/**
 * A product that earns progress on coupons. Several tests put it in the cart.
 */
const cereal = { id: 801, quantity: 1 };

test('clipping a coupon in the cart updates the total and re-renders only its own tile', async () => {
  const shopper = { ...EMMA, cart: [{ id: 1407, quantity: 1 }, cereal, { id: 901, quantity: 2 }] };
  const { services } = startServices('/', { shopper });
  const { cartService, auth } = services;
  await auth.ready();
  // The offers arrive with the cart, so rendering earlier would give no tiles.
  await waitFor(() => expect(cartService.cart?.offer_progress?.length).toBeGreaterThan(3));
  // One `Profiler` per tile reports which tiles render, identified by the offer's ID.
  const onRender = vi.fn();
  render(
    <ServicesContext value={services}>
      {cartService.cart?.offer_progress?.map((progress) => (
        <Profiler key={progress.id} id={String(progress.id)} onRender={(id) => onRender(id)}>
          <OfferTile offerData={progress} />
        </Profiler>
      ))}
    </ServicesContext>,
  );
  const before = cartService.cart?.product_total;
  // Forgets the first render of the tiles, so that just the updates caused by the click are
  // counted.
  onRender.mockClear();
  const clip = screen.getByRole('button', { name: 'Clip coupon for $2 off diapers' });
  await userEvent.click(clip);
  // Checked without waiting for the total: the button changes before the cart is updated.
  expect(clip.textContent).toBe('Clipped');
  expect(clip.getAttribute('aria-disabled')).toBe('true');
  await waitFor(() => expect(cartService.cart?.product_total).not.toBe(before));
  expect(Number(before) - Number(cartService.cart?.product_total)).toBe(2);
  // A set, because the tile may render several times. Another tile's ID in it would mean that
  // tiles share too much observed state.
  expect(new Set(onRender.mock.calls.flat())).toEqual(new Set(['607']));
});

const canAddCard = { loyalty: { disableAddCard: false } };

// Only the first configuration lets the shopper add a card, so it alone offers a way to do so. The
// other rows lack the permission or switch loyalty off in some way, and their message has a single
// button.
test.each([
  { config: canAddCard, text: /^Please add your loyalty card/, buttons: ['Add Loyalty Card', 'Close'] },
  { config: {}, text: /contact customer service/, buttons: ['Ok'] },
  { config: { ...canAddCard, hasLoyalty: false }, text: /contact customer service/, buttons: ['Ok'] },
  { config: { ...canAddCard, disableLoyaltyWhenAccountless: true }, text: /contact customer service/, buttons: ['Ok'] },
])(
  'clipping without a loyalty card is reverted with a message, for the configuration $config',
  async ({ config, text, buttons }) => {
    const { services } = openShop('/no-such-page', {
      profile: { config },
      shopper: { signedIn: 'noah', intent: 'pickup' },
    });
    const { auth, offersService, router } = services;
    await auth.ready();
    const coupon = await offersService.getOffer(601);
    // Not awaited yet, so that the next line sees the clipped state before the server has refused
    // it.
    const clipping = offersService.updateClippedState({ ...coupon, clipped: true });
    expect(offersService.isClipped(coupon)).toBe(true);
    await clipping;
    // The promise resolves although clipping failed. The reversal and the dialog are what tells
    // the shopper.
    expect(offersService.isClipped(coupon)).toBe(false);
    const dialog = await screen.findByRole('dialog');
    within(dialog).getByText(text);
    const shown = within(dialog).getAllByRole('button');
    // Buttons without text, such as one with just an icon, become empty arrays and are dropped by
    // `flatMap`.
    expect(shown.flatMap(({ textContent }) => textContent || [])).toEqual(buttons);
    await userEvent.click(within(dialog).getByText(buttons[0] as string));
    // With two buttons the first one leads to the page for loyalty cards.
    if (buttons.length > 1) await waitFor(() => expect(router.globals.current.name).toBe('main.account.loyalty'));
  },
);

test('parallel requests for one offer are merged, and a failed request is repeated', async () => {
  const { sandbox, services } = startServices('/', { shopper: EMMA });
  const { auth, offersService } = services;
  await auth.ready();
  const sent = vi.spyOn(globalThis, 'fetch');
  sandbox.fail('GET /offers/502', 500);
  // One call passes a number and the other a string, so the requests can be merged only if both
  // forms of the ID are treated alike. `allSettled` keeps both outcomes, even when they are
  // rejections.
  const fetchTwice = () => Promise.allSettled([offersService.getOffer(502), offersService.getOfferData('502')]);
  expect((await fetchTwice()).map(({ status }) => status)).toEqual(['rejected', 'rejected']);
  // The failure must not be remembered: this round sends a new request, which succeeds.
  const [, found] = await fetchTwice();
  expect(found).toMatchObject({
    value: { completion_count: 0, condition: { type: 'cart', current_value: 0, max_value: 35 } },
  });
  await fetchTwice();
  // Three rounds with two calls each lead to two requests, the failed one and its repetition. The
  // third round is served without another request.
  expect(sent.mock.calls.filter(([url]) => String(url).endsWith('/offers/502'))).toHaveLength(2);
});

test('the last of two quick clicks on a coupon wins', async () => {
  const { sandbox, services } = startServices('/', { shopper: EMMA });
  const { auth, offersService } = services;
  await auth.ready();
  const coupon = await offersService.getOffer(601);
  // Keeps the first change on its way while the second one is made.
  sandbox.delay('PUT /offers/601', 100);
  const changes = [true, false].map((clipped) => offersService.updateClippedState({ ...coupon, clipped }));
  // When the first answer arrives, the later choice must still be shown. Taking over that answer
  // would make the coupon jump back to clipped.
  await changes[0];
  expect(offersService.isClipped(coupon)).toBe(false);
  await changes[1];
  // The server must end with the last choice as well, so the changes have to take effect there in
  // the order of the clicks.
  expect(await services.http.request('GET', ['offers', 601])).toMatchObject({ clipped: false });
});

test('coupons that were clipped offline are clipped after "Retry"', async () => {
  const { sandbox, services } = openShop('/no-such-page', { shopper: EMMA });
  const { analytics, auth, offersService } = services;
  await auth.ready();
  // Loaded while still online, since these requests would fail later.
  const coupons = await Promise.all([601, 602].map((id) => offersService.getOffer(id)));
  const log = vi.spyOn(analytics, 'logEvent');
  sandbox.setOffline(true);
  await Promise.all(coupons.map((coupon) => offersService.updateClippedState({ ...coupon, clipped: true })));
  // Two failed changes give one report, so the shopper sees one message and not one per coupon.
  expect(log).toHaveBeenCalledExactlyOnceWith('unhandled', 'backend error', 0);
  expect(coupons.map((coupon) => offersService.isClipped(coupon))).toEqual([false, false]);
  sandbox.setOffline(false);
  await userEvent.click(await screen.findByRole('button', { name: 'Retry' }));
  // A single "Retry" repeats both changes.
  await waitFor(() => expect(coupons.map((coupon) => offersService.isClipped(coupon))).toEqual([true, true]));
});

// After a lost response the client has to ask for the coupon's real state. In the first row that
// succeeds right away, and in the second row this request fails as well and a message appears
// until the server responds.
test.each([
  { shows: 'immediately', messageCount: 0 },
  { shows: 'once the server responds again', messageCount: 1 },
])('a coupon whose response was lost is shown as clipped $shows', async ({ messageCount }) => {
  // The mocked clock moves along with real time in steps of 200 ms, so timers in the tested code
  // still fire without being advanced by hand.
  vi.useFakeTimers({ shouldAdvanceTime: true, advanceTimeDelta: 200 });
  // Restores the real timers even if the test fails. `void` discards the return value.
  onTestFinished(() => void vi.useRealTimers());
  const { sandbox, services } = startServices('/', { shopper: EMMA });
  const { auth, modals, offersService, rootScope } = services;
  await auth.ready();
  const coupon = await offersService.getOffer(604);
  const listener = vi.fn();
  rootScope.on('couponOfferClippedStateUpdated', listener);
  // The change reaches the server, but the client doesn't learn of it.
  sandbox.loseResponse('PUT /offers/604');
  if (messageCount) sandbox.fail('GET /offers/604', 503);
  await offersService.updateClippedState({ ...coupon, clipped: !coupon.clipped });
  // With the message the old state is still shown, and without it the new one.
  expect([offersService.isClipped(coupon), modals.dialogs.length]).toEqual([
    messageCount ? coupon.clipped : !coupon.clipped,
    messageCount,
  ]);
  await waitFor(() => expect(offersService.isClipped(coupon)).toBe(!coupon.clipped));
  // Listeners must hear of the change once, however many requests it took to confirm it.
  expect(listener).toHaveBeenCalledOnce();
});

test('a coupon is clipped even if the page is closed right after the click', async () => {
  const { services } = startServices('/', { shopper: EMMA });
  await services.auth.ready();
  let end = () => {};
  // Resolved by `end`, which the test calls after the tab has closed.
  const isClosed = new Promise<void>((resolve) => {
    end = resolve;
  });
  // Stands between the tab and the server. Changes are held back until the tab is closed, and then
  // only those sent with `keepalive` go through. The rest stay pending forever, as a browser drops
  // ordinary requests of a closed page.
  const { act, close, open } = openBrowser(async ({ init, send }) => {
    if (init?.method !== 'PUT') return send();
    await isClosed;
    return init.keepalive ? send() : new Promise(() => {});
  });
  const tab = await open();
  // Only the start of the change is run here. Awaiting it would block, because its request waits
  // for the tab to close.
  act(tab, () => void tab.services.offersService.updateClippedState({ id: 601, clipped: true }));
  await close(tab);
  end();
  // Asks through the services outside the closed tab, so the answer is the server's state and not
  // something the tab remembered.
  const isClipped = async () => (await services.http.request<Offer>('GET', ['offers', 601])).clipped;
  await waitFor(async () => expect(await isClipped()).toBe(true));
});

test('`OfferTile` enables its coupon when `disableCouponClipping` changes', async () => {
  const { services } = startServices('/', { shopper: EMMA });
  // Loads the offer first, because the tile below gets nothing but its ID.
  await services.offersService.getOffer(601);
  const renderTile = (isOffline: boolean) => (
    <ServicesContext value={services}>
      <OfferTile offerData={{ id: 601 }} disableCouponClipping={isOffline} />
    </ServicesContext>
  );
  const { rerender } = render(renderTile(true));
  const clip = screen.getByRole('button', { name: /^Clip coupon for/ });
  expect(clip.ariaDisabled).toBe('true');
  rerender(renderTile(false));
  // The attribute must be gone, which reads as null, and not be set to "false".
  await waitFor(() => expect(clip.ariaDisabled).toBeNull());
});

test('a double click on a coupon that is still loading clips it once', async () => {
  // Unclipping is allowed here, so a second click that counted would undo the first one and show
  // up as another call.
  const { sandbox, services } = startServices('/', {
    profile: { config: { disableCouponUnclipping: false } },
    shopper: EMMA,
  });
  await services.auth.ready();
  // Has just the few fields of the offer that come with a product. Whether it is clipped has to be
  // fetched.
  const product = { id: 801, offers: [{ id: 601, offer_type: 'coupon', name: 'Save $1' }] };
  render(
    <ServicesContext value={services}>
      <TileCoupon product={product as never} />
    </ServicesContext>,
  );
  // Makes sure that both clicks happen before the coupon is loaded.
  sandbox.delay('GET /offers/601', 100);
  const clip = vi.spyOn(services.offersService, 'updateClippedState');
  await userEvent.dblClick(screen.getByRole('button', { name: /^Clip coupon for/ }));
  await screen.findByRole('button', { name: 'Coupon applied' });
  // Gives a second change the time to appear before the calls are checked.
  await services.offersService.getOffer(601);
  expect(clip.mock.calls).toEqual([[expect.objectContaining({ clipped: true })]]);
});

test('a rating is requested after the configured number of clipped coupons', async () => {
  const { services } = startServices('/', {
    profile: { config: { mobileAppRate: { couponsClipped: 3 } } },
    shopper: EMMA,
  });
  const { auth, legacyStorage, offersService, rateApp } = services;
  await auth.ready();
  // Replaced so that no real prompt opens.
  const promptAppReview = vi.spyOn(rateApp, 'promptAppReview').mockResolvedValue(undefined);
  const counts = [];
  for (const id of [601, 602, 603]) {
    // Not awaited, as the counter must be up to date as soon as the function returns.
    clipCoupon(services, await offersService.getOffer(id), '');
    counts.push(legacyStorage.getItem('coupons_clipped'));
  }
  // The third coupon reaches the limit of 3, which asks for the rating and sets the counter back
  // to 0.
  expect(counts).toEqual([1, 2, 0]);
  expect(promptAppReview).toHaveBeenCalledOnce();
});

test('a dialog before the checkout asks about unclipped coupons', async () => {
  const { services } = openShop('/no-such-page');
  await screen.findByRole('heading', { level: 1 });
  // Turns the outcome into a word: the dialog's promise resolves for "Clip" and rejects for
  // "Continue".
  const openDialog = () =>
    services
      .get(CouponUnclippedModalService)
      .open()
      .then(
        () => 'clip',
        () => 'continue',
      );
  for (const [name, answer] of [
    ['Clip', 'clip'],
    ['Continue', 'continue'],
  ] as const) {
    // Stays pending during the steps below and is awaited only after the button is pressed.
    const choice = openDialog();
    const dialog = await screen.findByRole('dialog', { name: 'Unclipped Coupons' });
    const button = await within(dialog).findByRole('button', { name });
    // Must have no effect, because this dialog needs an answer. The same button is pressed further
    // down.
    await userEvent.keyboard('{Escape}');
    // The shopper can open an offer before answering.
    services.get(OfferDetailsModalService).open(502);
    await screen.findByRole('dialog', { name: 'Offer Details' });
    // Closes the offer's details on top and leaves the question below it open.
    await userEvent.keyboard('{Escape}');
    await userEvent.click(button);
    expect(await choice).toBe(answer);
  }
});

test('the dialog about unclipped coupons is skipped without a loyalty card', async () => {
  const { services } = startServices('/', { shopper: { signedIn: 'noah', intent: 'pickup' } });
  // This shopper is signed in but has no loyalty card, so the dialog isn't worth showing. Its
  // rejection counts as "Continue" for the caller.
  await services.auth.ready();
  await expect(services.get(CouponUnclippedModalService).open()).rejects.toThrow('Coupons need a loyalty card');
});

test('the dialog about unclipped coupons is skipped if they are being clipped', async () => {
  const { services } = startServices('/', { shopper: { ...EMMA, cart: [cereal] } });
  const { cartService, offersService, router } = services;
  // Offers of the cart that are completed but not clipped, which is what the dialog would ask
  // about.
  const earned = () => cartService.cart?.offer_progress?.filter((each) => each.completion_count && !each.offer.clipped);
  await waitFor(() => expect(earned()).not.toHaveLength(0));
  // Both are mocked, so the test sees just whether the dialog is opened or the checkout is
  // entered.
  const openDialog = vi.spyOn(services.get(CouponUnclippedModalService), 'open').mockResolvedValue();
  const navigate = vi.spyOn(router.stateService, 'go').mockResolvedValue(undefined as never);
  // The clips are started but not awaited, so they are still pending when the checkout continues.
  const clips = earned()?.map(({ id }) => offersService.updateClippedState({ id: Number(id), clipped: true }));
  await checkoutCartContinue(services, 'cart top continue button');
  expect([openDialog, navigate].map(({ mock }) => mock.calls.length)).toEqual([0, 1]);
  // Lets the requests finish, so that they don't run on after the test.
  await Promise.all(clips ?? []);
});

test('starting a continuity offer is reverted if the server rejects it', async () => {
  const { sandbox, services } = openShop('/offers/701', { profile: 'fullOffers', shopper: EMMA });
  const start = () => screen.findByRole('button', { name: 'Start' });
  // Fails a single request, so the second press of "Start" succeeds.
  sandbox.fail('PUT /offers/701', 400, 1, { message: 'Not today.' });
  await start();
  // Keeps the record from before the start, to be used as the stale one at the end.
  const before = await services.offersService.getOffer(701);
  await userEvent.click(await start());
  await userEvent.click(within(await screen.findByRole('dialog')).getByRole('button', { name: 'Ok' }));
  // The button is back after the message is closed, which shows that the start was reverted.
  await userEvent.click(await start());
  const card = await screen.findByRole('progressbar', { name: 'Coffee card: buy 10, get one free' });
  // The numbers 1 to 10 in a row, one for each purchase on the card.
  expect(card.textContent).toBe('12345678910');
  const isStarted = () => services.offersService.observeData(701)?.offer.continuity?.offer_activated;
  await waitFor(() => expect(isStarted()).toBe(true));
  // A cell passes the stale record from its list.
  services.get(OfferDetailsModalService).open(before);
  // `open` passes the record through `getLatest` before it stores it. Without that, the old record
  // would undo the start.
  expect(isStarted()).toBe(true);
});

test("starting a continuity offer doesn't log a click on its cell", async () => {
  const { services } = startServices('/', { profile: 'fullOffers', shopper: EMMA });
  await services.auth.ready();
  const offer = await services.offersService.getOffer(701);
  // Set up after the offer is loaded, so it records just what the clicks cause.
  const logEvent = vi.spyOn(services.analytics, 'logEvent');
  render(
    <ServicesContext value={services}>
      <OfferCell offer={offer} />
    </ServicesContext>,
  );
  await userEvent.click(screen.getByRole('button', { name: 'Start' }));
  // The button lies inside a cell that can itself be pressed, so its click must not count as one
  // on the cell. The next click shows that the cell does log its own.
  expect(logEvent).not.toHaveBeenCalled();
  await userEvent.click(screen.getByRole('button', { name: /^Coffee card/ }));
  expect(logEvent).toHaveBeenCalledWith('promo collection cell', 'click');
});

test("the host page gets the cart's offers after each cart update, and others only on request", async () => {
  const { services } = startServices('/', { shopper: { ...EMMA, cart: [cereal] } });
  const { cartService, kovraCommService } = services;
  const messages = vi.fn();
  // The listeners come before the requests, so no answer can be missed.
  for (const type of [EventType.OFFERS, EventType.PERSONALIZEDOFFERS, EventType.CONTINUTIYOFFERS])
    kovraCommService.listen(type, ({ data }) => messages(data.eventType, data.payload));
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  for (const type of [EventType.GETOFFERS, EventType.GETCONTINUTIYOFFERS, EventType.GETPERSONALIZEDOFFERS])
    kovraCommService.send({ eventType: type });
  // Three requests give two messages, because the handler for continuity offers stays silent when
  // its fetch brings nothing.
  await waitFor(() => expect(messages).toHaveBeenCalledTimes(2));
  // Each call is a pair of type and payload, so the calls can be turned into an object whatever
  // their order.
  expect(Object.fromEntries(messages.mock.calls)).toMatchObject({
    [EventType.OFFERS]: {
      offers: expect.arrayContaining([expect.objectContaining({ id: 601, offer_type: 'coupon', clipped: false })]),
    },
    [EventType.PERSONALIZEDOFFERS]: {
      total: 8,
      offers: expect.arrayContaining([expect.objectContaining({ id: 501, offerType: 'offer' })]),
    },
  });
  messages.mockClear();
  // Loading the cart again triggers the subscription left by the earlier request. The personalized
  // offers had no subscription and aren't sent again.
  await cartService.fetch();
  await waitFor(() => expect(messages.mock.calls.map(([type]) => type)).toEqual([EventType.OFFERS]));
});
