/*
 * Tests timeslots from the label and comparison helpers up to the page and the selector. Some
 * cases call services directly, some render only the picker with handmade entries, and others
 * click through a running shop. The sandbox stands in for the server and can reject, delay or hold
 * a request, which has to be arranged before the action that sends it. Dates lie in 2099 so that
 * no entry falls on the current day, which has a label of its own.
 */
import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import type { ReactNode } from 'react';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { Timeslot, TimeslotEntry } from '../../../shared/records/store';
import { type Services, ServicesContext } from '../../../shell/services';
import { openShop, startServices } from '../../../testing';
import { TimeSlots, type TimeSlotsProps } from './TimeSlots';
import { isAvailable, isEqualTimeSlot } from './timeslotEntry';
import { getMainLabel } from './timeslotLabels';

/**
 * The cast allows fields to be left out. The entry is available, allows alcohol and has a fee, so
 * a test states only what differs from that.
 */
const basics = {
  id: 1,
  from_time: '08:00:00',
  to_time: '09:00:00',
  polytype: null,
  source: 'internal',
  fulfillment_type: 'delivery',
  unavailable: false,
  unavailability_reasons: [],
  allow_alcohol: true,
  delivery_fee: '3.99',
} as unknown as Timeslot;

/** Creates a timeslot at 8:00 with a unique id. */
let lastId = 0;
/**
 * The id comes before the spread, so a test can still set its own. The counter runs on through the
 * whole file, so tests compare entries or positions, not fixed ids.
 */
const slot = (fulfillment_date: string, timeslot: Partial<Timeslot> = {}): TimeslotEntry => ({
  fulfillment_date,
  timeslot: { ...basics, id: ++lastId, ...timeslot },
});
/**
 * Padding matters because the preview compares times as text: '9:00:00' would come after
 * '10:00:00', but '09:00:00' comes before it.
 */
const at = (hour: number) => ({ from_time: `${String(hour).padStart(2, '0')}:00:00` });
const withinHours = (hours: number) => ({ polytype: 'immediate', within_hours: hours }) as const;

const shopper = { intent: 'pickup', storeId: 312, cart: [{ id: 101, quantity: 2 }] } as const;
/**
 * The cart is copied because `as const` makes it readonly, and so that no shop shares its array
 * with another.
 */
const openWithCart = (url: string) =>
  openShop(url, { profile: 'reserving', shopper: { ...shopper, cart: [...shopper.cart] } });

// Empty options stand for the defaults: with date, level 0 and the entry's own label. The last two
// rows have the same entry, so only `returnLabel` decides between its label and the general text.
test.each<[string, Partial<Timeslot>, Parameters<typeof getMainLabel>[1]]>([
  ['Mar 5, 8:00AM - 9:00AM', {}, {}],
  ['March 5, 8:00AM - 9:00AM', {}, { verboseLevel: 1 }],
  ['Between 8:00AM and 9:00AM', {}, { verboseLevel: 1, showDate: false }],
  ['8:00AM - 9:00AM', {}, { showDate: false }],
  ['Within 1 hour', withinHours(1), {}],
  ['Right away', { polytype: 'asap', label: 'Right away' }, {}],
  ['First Available', { polytype: 'asap', label: 'Right away' }, { returnLabel: false }],
])('`getMainLabel` returns "%s"', (label, timeslot, options) => {
  const { services } = openShop('/no-such-page');
  expect(getMainLabel(slot('2099-03-05', timeslot), options, services)).toBe(label);
});

test('timeslots that are hidden from guests stay hidden until the user is loaded', async () => {
  const profile = { config: { hideTimeslotReservationFromTrialUsers: true } };
  // The shopper is signed in, but `isRegisteredUser` can't tell before the user is loaded. The
  // first check therefore has to run before `auth.ready()` is awaited.
  const { auth, timeslotService } = startServices('/404', { profile, shopper: { signedIn: true } }).services;
  expect(timeslotService.areHidden).toBe(true);
  await auth.ready();
  expect(timeslotService.areHidden).toBe(false);
});

test('`isEqualTimeSlot` ignores the time in the date of a reservation', () => {
  // The ids made by `slot` differ, but `ext_id` takes precedence over `id`, so these entries count
  // as the same timeslot. The last check shows that an equal `ext_id` is not enough on another
  // day.
  const entry = slot('2099-03-05', { ext_id: 'a' });
  expect(isEqualTimeSlot(entry, slot('2099-03-05T00:00:00', { ext_id: 'a' }))).toBe(true);
  expect(isEqualTimeSlot(entry, slot('2099-03-06', { ext_id: 'a' }))).toBe(false);
});

const full = { unavailable: true };
// The number is the index of the expected entry. In the second row the first entry is full and the
// others share a date, so 08:00 at index 2 beats 09:00 at index 1. In the third row both are full,
// and the earlier date decides.
test.each<[string, TimeslotEntry[], number | undefined]>([
  ['one within hours before earlier days', [slot('2099-03-05'), slot('2099-03-06', withinHours(3))], 1],
  ['the earliest available one', [slot('2099-03-05', full), slot('2099-03-06', at(9)), slot('2099-03-06')], 2],
  ['the earliest one if none is available', [slot('2099-03-06', full), slot('2099-03-05', full)], 1],
  ['`undefined` for an empty list', [], undefined],
])('`getPreviewTimeslot` returns %s', async (_, items, expected) => {
  const { sandbox, services } = openShop('/no-such-page', { shopper: { intent: 'pickup', storeId: 312 } });
  await services.auth.ready();
  // With status 200, `fail` serves as a way to answer with a given list.
  sandbox.fail('GET /timeslots', 200, 9, { items });
  // For the empty list the index becomes -1, which no array has, so the expected value is
  // `undefined`.
  expect(await services.timeslotService.getPreviewTimeslot()).toEqual(items[expected ?? -1]);
});

test('the preview changes to a timeslot that allows alcohol when wine is added to the cart', async () => {
  const { sandbox, services } = openShop('/no-such-page', { shopper: { intent: 'pickup', storeId: 312 } });
  await services.auth.ready();
  // The earlier entry excludes alcohol. It wins by date while the cart has none, and
  // `getPreviewTimeslot` leaves it out once wine is in the cart.
  const items = [slot('2099-03-05', { allow_alcohol: false }), slot('2099-03-06', { allow_alcohol: true })];
  sandbox.fail('GET /timeslots', 200, 9, { items });
  const { cartService, productsService, reservationService } = services;
  await reservationService.updateTimeslotPreview(undefined, false, true);
  // The cart, which was loaded in the meantime, may have updated the preview.
  await expect.poll(() => reservationService.previewTimeslot).toEqual(items[0]);
  await cartService.addItem(await productsService.getProduct(1116), 1);
  // Nothing asks for a new preview here: the change of the cart has to bring it about, which takes
  // time and needs polling.
  await expect.poll(() => reservationService.previewTimeslot).toEqual(items[1]);
});

test('a failed preview request shows an error only if requested', async () => {
  const { sandbox, services } = openShop('/no-such-page', { shopper: { intent: 'pickup', storeId: 312 } });
  await services.auth.ready();
  // With `showError` false the failure goes to the console, so the spy keeps the test output
  // quiet.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  sandbox.fail('GET /timeslots', 400, 9);
  expect(await services.timeslotService.getPreviewTimeslot(undefined, false)).toBeUndefined();
  expect(services.modals.dialogs).toEqual([]);
  // An omitted `showError` reaches `getTimeslots` as `undefined`, where the default `true`
  // applies.
  await services.timeslotService.getPreviewTimeslot();
  await screen.findByText('Sorry we cannot load time slots, please try again later.');
});

/**
 * Unmounting after each test matters because `rows` searches the whole document and would also
 * count what an earlier test left behind.
 */
function show(services: Services, element: ReactNode) {
  const page = render(<ServicesContext value={services}>{element}</ServicesContext>);
  onTestFinished(page.unmount);
}

/** Renders only the picker, in a wide window. */
function showPicker(props: Partial<TimeSlotsProps> & Pick<TimeSlotsProps, 'timeSlots'>) {
  vi.stubGlobal('matchMedia', () => ({ matches: true, addEventListener() {}, removeEventListener() {} }));
  onTestFinished(() => void vi.unstubAllGlobals());
  const { services } = openShop('/no-such-page', { shopper: { intent: 'pickup' } });
  // The given props come last and can replace the mocks. The merged object is returned so that a
  // test can check the handlers.
  const picker = { onTimeSlotSelected: vi.fn(), onGoToCart: vi.fn(), onWeekChanged: vi.fn(), ...props };
  show(services, <TimeSlots {...picker} />);
  return picker;
}
const tabs = () => screen.getAllByRole('tab').map((tab) => tab.lastChild?.textContent);
const rows = () => [...document.querySelectorAll<HTMLElement>('.time-slot')];

test('the picker shows the days by week; the arrow keys stop at the first and the last day', async () => {
  // Indexes 6 to 8 are full, which are March 7 to 9. With the as-soon-as-possible tab in front
  // there are ten tabs: that one and six days on the first page, three on the second. The entry of
  // that tab is dated March 9 but doesn't make the day available, as `getEntriesOfDay` keeps it
  // apart.
  const days = Array.from({ length: 9 }, (_, day) => slot(`2099-03-0${day + 1}`, day > 5 ? full : {}));
  const { onWeekChanged } = showPicker({ timeSlots: [...days, slot('2099-03-09', { polytype: 'asap' })] });
  expect(tabs()).toEqual(['Fastest Possible', ...[1, 2, 3, 4, 5, 6].map((day) => expect.stringContaining(` ${day},`))]);
  await userEvent.click(screen.getByRole('button', { name: 'Next Week' }));
  expect(onWeekChanged).toHaveBeenCalledWith({ currentPage: 1, newPage: 2 });
  expect(tabs()).toHaveLength(3);
  // The button is disabled on the last page.
  expect(document.activeElement?.id).toBe('timeslots-2099-03-07');
  // The ids of the tabs end in the date, so the last two characters are the day of the month.
  const selected = () => screen.getByRole('tab', { selected: true }).id.slice(-2);
  // No day of this week is available.
  expect(selected()).toBe('07');
  screen.getByRole('tab', { selected: true }).focus();
  await userEvent.keyboard('{ArrowLeft}');
  expect(selected()).toBe('07');
  // The 9th is the last day of the list, so the selection has to end there instead of wrapping
  // around.
  await userEvent.keyboard('{ArrowRight}{ArrowDown}{ArrowRight}');
  expect(selected()).toBe('09');
  expect(document.activeElement?.id).toBe('reservation-select-day-2099-03-09');
  await userEvent.keyboard('{Enter}');
  // Enter moves the focus from the tab to the timeslots of its day, while the arrow keys leave it
  // on the tabs.
  expect(document.activeElement?.id).toBe('timeslots-2099-03-09');
});

test('the picker shows six available timeslots per day, and more on request', async () => {
  // Eight entries from 8:00 to 15:00, two more than `INITIAL_ROWS`. March 6 gets one free and
  // three full entries, so `maxUnavailable` is 3 and just reaches the threshold given below.
  const day = (date: string) => Array.from({ length: 8 }, (_, hour) => slot(date, at(hour + 8)));
  const unavailable = [1, 2, 3].map(() => slot('2099-03-06', full));
  const timeSlots = [...day('2099-03-05'), slot('2099-03-06'), ...unavailable];
  // This entry is fifth in the list but has to show up as the first row, ahead of those with a
  // fixed time.
  timeSlots[4] = slot('2099-03-05', withinHours(2));
  showPicker({ timeSlots, availabilityCheckboxThreshold: 3 });
  expect(rows()).toHaveLength(6);
  expect(rows()[0]).toHaveProperty('textContent', expect.stringContaining('Within 2 hours'));
  await userEvent.click(screen.getByRole('button', { name: 'More Times' }));
  expect(rows()).toHaveLength(8);
  // The focus goes to the seventh row, the first of those that were added, because the clicked
  // button is gone.
  expect(document.activeElement).toBe(rows()[6]);
  expect(screen.queryByRole('button', { name: 'More Times' })).toBeNull();
  await userEvent.click(screen.getByRole('tab', { name: /March 6/ }));
  expect(rows()).toHaveLength(1);
  // The checkbox starts out checked, so this click turns the filter off and the three full entries
  // join the free one.
  await userEvent.click(screen.getByRole('checkbox', { name: 'Available Timeslots Only' }));
  expect(rows()).toHaveLength(4);
});

test('the error is shown above the list if the rejected timeslot is not listed', () => {
  // One full entry reaches the threshold of 1, so the filter hides it. The error refers to exactly
  // this entry and has no row to appear in.
  const [unavailable, free] = [slot('2099-03-05', full), slot('2099-03-05')];
  const error = { message: 'Too late.', payload: { invalid_params: { timeslot: unavailable } } };
  showPicker({ timeSlots: [unavailable, free], availabilityCheckboxThreshold: 1, error });
  expect(screen.getByText('Too late.').closest('.time-slot')).toBeNull();
});

// `textContent` joins the parts without spaces, hence '9:00AMDelivery'. `is_free` wins over the
// fee of 3.99 from `basics`. In the last row the reasons alone make the entry unavailable, since
// its `unavailable` is still false.
test.each<[string, Partial<Timeslot>, string]>([
  ['its fee', {}, '8:00AM - 9:00AMDelivery Fees $3.99Select'],
  ['that it is free', { delivery_fee: '0.00' }, '8:00AM - 9:00AMDelivery Fees FreeSelect'],
  [
    'the fee for its fulfillment type',
    { fulfillment_type: 'pickup', shop_fee: '2' },
    '8:00AM - 9:00AMPickup Fee $2.00Select',
  ],
  [
    'that it excludes alcohol',
    { allow_alcohol: false, is_free: true },
    '8:00AM - 9:00AMNo AlcoholDelivery Fees FreeSelect',
  ],
  ['why it is unavailable', { unavailability_reasons: ['Full.'] }, '8:00AM - 9:00AMHide detailUnavailableFull.'],
])('a timeslot shows %s', async (_, timeslot, text) => {
  showPicker({ timeSlots: [slot('2099-03-05', timeslot)] });
  const details = screen.queryByRole('button', { name: 'Show detail' });
  // Only the row with reasons has this button. After the click it is named 'Hide detail', which is
  // why that name is in the expected text.
  if (details) await userEvent.click(details);
  expect(rows()[0]?.textContent).toBe(text);
});

test('screen readers read fee and restriction of a timeslot with its button', () => {
  showPicker({ timeSlots: [slot('2099-03-05', { allow_alcohol: false })] });
  // `getByRole` throws if nothing matches, so the query is the check. The pattern also fixes the
  // order: the restriction first, the fee at the end.
  screen.getByRole('button', { name: 'Select 8:00AM - 9:00AM', description: /^No Alcohol .*\$3\.99$/ });
});

test.each<[what: string, causeFailure: (server: ReturnType<typeof openWithCart>['sandbox']) => void]>([
  ['the cart can’t be fetched afterwards', (server) => server.fail('GET /cart', 400)],
  ['the response is lost', (server) => server.loseResponse('POST /cart/reservation')],
])('a reservation succeeds although %s, and never redirects to another site', async (_, causeFailure) => {
  const { sandbox, services } = openWithCart('/timeslot?redirect=https://elsewhere.example/shop');
  const [select] = await screen.findAllByRole('button', { name: /^Select / });
  // Set up only after the list is shown, so that the failure hits the requests that follow the
  // click.
  causeFailure(sandbox);
  await userEvent.click(select as HTMLElement);
  await waitFor(() => expect(services.router.globals.current.name).toBe('main.home'));
  expect(services.reservationService.reservation?.timeslot.fulfillment_type).toBe('pickup');
});

test('of two selected timeslots the latest is reserved, even if the first request takes longer', async () => {
  const { sandbox, services } = openWithCart('/timeslot');
  const [first, last] = await screen.findAllByRole('button', { name: /^Select / });
  const heldAt = () => services.reservationService.reservation?.timeslot.from_time;
  sandbox.delay('POST /cart/compare/timeslot', 200, 1);
  // `fireEvent` doesn't wait between the clicks, so the second comes while the comparison of the
  // first is still delayed. The first one then finishes last and must not replace the later
  // choice.
  fireEvent.click(first as HTMLElement);
  fireEvent.click(last as HTMLElement);
  await waitFor(() => expect(services.router.globals.current.name).toBe('main.home'));
  const { items } = await services.http.request<{ items: TimeslotEntry[] }>('GET', ['timeslots'], {
    query: { fulfillment_type: 'pickup' },
  });
  expect(heldAt()).toBe(items.filter(isAvailable)[1]?.timeslot.from_time);
  // Fetching again shows that the server holds the same timeslot, not just the client.
  await services.reservationService.fetch();
  expect(heldAt()).toBe(items.filter(isAvailable)[1]?.timeslot.from_time);
});

test('a late reservation does not close the selector after "Back" was clicked', async () => {
  const { sandbox, services } = openWithCart('/no-such-page');
  const { cartService, reservationService, router, shoppingSelectorService } = services;
  // The first page change closes open dialogs.
  await waitFor(() => expect(router.globals.current.name).toBeTruthy());
  void shoppingSelectorService.open('timeslot');
  const [select] = await screen.findAllByRole('button', { name: /^Select \d/ });
  // The request stays open until `releaseRequest` is called, which leaves time to click "Back"
  // while the reservation is under way.
  const releaseRequest = sandbox.holdRequest('POST /cart/reservation');
  await userEvent.click(select as HTMLElement);
  await userEvent.click(screen.getByRole('button', { name: 'Go to shopping context selector' }));
  await screen.findByText('Select Your Home Store');
  const fetch = vi.spyOn(cartService, 'fetch');
  releaseRequest();
  await waitFor(() => expect(reservationService.reservation).not.toBeNull());
  // The reservation is followed by a fetch of the cart. Without waiting for it and for the React
  // updates after it, the last check could pass before anything had a chance to close the
  // selector.
  await fetch.mock.results.at(-1)?.value;
  await act(async () => {});
  expect(shoppingSelectorService.showing).toBe('timeslot');
});

test('a timeslot selected for an edited order is released if the edit has ended in the meantime', async () => {
  const { sandbox, services } = openWithCart('/no-such-page');
  const { cartService, reservationService, router, shoppingSelectorService } = services;
  await waitFor(() => expect(router.globals.current.name).toBeTruthy());
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  // A cart with an order stands for an order that is being edited; restoring the mock later ends
  // the edit.
  const getOrder = vi.spyOn(cartService, 'getCartOrder').mockReturnValue({ id: 7001 } as never);
  void shoppingSelectorService.open('timeslot');
  const [select] = await screen.findAllByRole('button', { name: /^Select \d/ });
  const releaseRequest = sandbox.holdRequest('POST /cart/reservation');
  const make = vi.spyOn(reservationService, 'makeReservation');
  await userEvent.click(select as HTMLElement);
  // The edit may end only after the reservation has begun, otherwise the timeslot would not have
  // been selected for the edited order.
  await waitFor(() => expect(make).toHaveBeenCalled());
  getOrder.mockRestore();
  // Has to be in place before the held request is released, or the call could be missed.
  const release = vi.spyOn(reservationService, 'deleteReservation');
  releaseRequest();
  await waitFor(() => expect(release).toHaveBeenCalled());
  await waitFor(() => expect(reservationService.reservation).toBeNull());
});

test('the page lists timeslots for the saved mode, not for the one last shown in the selector', async () => {
  const { services } = openWithCart('/no-such-page');
  const { auth, modals, shoppingSelectorService } = services;
  await auth.ready();
  // Opening and closing the selector gives it the chance to keep the mode of that moment, pickup.
  // The saved mode then becomes delivery, and the fee labels tell which one the page uses.
  void shoppingSelectorService.open('confirmation');
  shoppingSelectorService.closeModal();
  await waitFor(() => expect(modals.dialogs).toHaveLength(0));
  // For example, an edited order changes the mode.
  await auth.setContext({ intent: 'delivery', deliveryPostalCode: '27601' });
  await services.router.stateService.go('main.timeslot');
  await screen.findAllByText(/Delivery Fees/);
  // The page is already open here, so it also has to follow a later change of the mode.
  act(() => void auth.setIntent('pickup'));
  await screen.findAllByText(/Pickup Fee/);
});

const EXPIRED = 'The time slot you selected is expired. Please try again.';
// The last column is true if the error appears outside the timeslot rows. Only the expired
// timeslot has its error inside a row and leads to a new list.
test.each<[string, number, object | undefined, string, boolean]>([
  ['has expired', 403, undefined, EXPIRED, false],
  ['is rejected with a message', 400, { message: 'Too much for one hour.' }, 'Too much for one hour.', true],
  ['is rejected without a message', 400, { message: '' }, 'Something went wrong...', true],
])('the page shows an error and no loading indicator if the timeslot %s', async (_, status, body, text, again) => {
  const { sandbox, services } = openWithCart('/timeslot');
  const [select] = await screen.findAllByRole('button', { name: /^Select / });
  sandbox.fail('POST /cart/reservation', status, 1, body);
  // The spy starts after the first list has arrived, so the calls it records contain only later
  // requests for timeslots.
  const { mock } = vi.spyOn(services.http, 'request');
  await userEvent.click(select as HTMLElement);
  const notice = await screen.findByText(text);
  expect(Boolean(notice.closest('.time-slot'))).toBe(!again);
  await waitFor(() => expect(document.querySelector('.time-slot [aria-busy=true]')).toBeNull());
  expect(services.reservationService.reservation).toBeNull();
  // A new list is fetched with the query of the first one.
  const queries = mock.calls.flatMap(([, path, options]) => (String(path) === 'timeslots' ? [options?.query] : []));
  // `String` turns the path `['timeslots']` into 'timeslots', while a path of several parts gets
  // commas and does not match. Status 403 has to cause exactly one new request, status 400 none.
  expect(queries).toEqual(status === 403 ? [expect.objectContaining({ above_threshold: true })] : []);
});

test('no timeslot is reserved if the shopper cancels the cart comparison', async () => {
  const { sandbox, services } = openWithCart('/timeslot');
  const [select] = await screen.findAllByRole('button', { name: /^Select / });
  // The comparison succeeds but names a product that is affected, which makes the shop ask the
  // shopper first.
  sandbox.fail('POST /cart/compare/timeslot', 200, 1, { product_inventory: [{ id: 101 }] });
  await userEvent.click(select as HTMLElement);
  const dialog = await screen.findByRole('dialog');
  await userEvent.click(await within(dialog).findByRole('button', { name: 'Cancel' }));
  // There is no reservation before the click either, so the check below means something only once
  // the loading indicator is gone.
  await waitFor(() => expect(document.querySelector('.time-slot [aria-busy=true]')).toBeNull());
  expect(services.reservationService.reservation).toBeNull();
});

test('the page offers a retry after a failure, and shows the message if alcohol prevents an order', async () => {
  const { sandbox, services } = openWithCart('/no-such-page');
  await services.auth.ready();
  sandbox.fail('GET /timeslots', 400, 1);
  await services.router.stateService.go('main.timeslot');
  await screen.findByText('Sorry we cannot load time slots, please try again later.');
  // Arranged before the click, because "Reload" sends the request at once. This time the server's
  // own message has to appear instead of the general text.
  sandbox.fail('GET /timeslots', 403, 1, { error: 40307, message: 'No beer on Sundays.' });
  await userEvent.click(screen.getByRole('button', { name: 'Reload' }));
  await screen.findByText('No beer on Sundays.');
});

const [CART, CHECKOUT, ELSEWHERE] = ['main.checkout.cart', 'main.checkout.checkoutPage', 'main.404'];
// Each row gives the page at the failure, the page the shopper then goes to, and the target of the
// last navigation. A page change dismisses the dialog just as closing it does, so `linkAccount`
// compares the page before and after and redirects only if both are the checkout.
test.each([
  ['stays in the checkout after a page change to it', ELSEWHERE, CHECKOUT, CHECKOUT],
  ['stays on the next page after leaving the checkout', CHECKOUT, ELSEWHERE, ELSEWHERE],
  ['returns to the cart if the dialog is closed in the checkout', CHECKOUT, undefined, CART],
])('a shopper who must link an account for timeslots %s', async (_, from, to, end) => {
  const { sandbox, services } = startServices('/404', {
    profile: 'accountLinks',
    shopper: { signedIn: 'olivia', intent: 'delivery', cart: [{ id: 1204, quantity: 9 }] },
  });
  const { cartService, modals, router, timeslotService, trelliscoCustomerLinkModalService: link } = services;
  await waitFor(() => expect(cartService.items).toHaveLength(1));
  // The spy also records the test's own navigation. An unwanted redirect would come after it and
  // become the last call.
  const go = vi.spyOn(router.stateService, 'go');
  await router.stateService.go(from);
  const openModal = vi.spyOn(link, 'openModal');
  sandbox.fail('GET /timeslots', 403, 1, { error: 40306 });
  // Resolves while the dialog is still open, because `getTimeslots` doesn't wait for its error
  // handling. Otherwise the test would hang here.
  await timeslotService.getTimeslots('delivery');
  await waitFor(() => expect(modals.dialogs).toHaveLength(1));
  if (to) await router.stateService.go(to);
  else modals.dismissAll();
  // Waits until the dismissed dialog has settled, so that a redirect to the cart has been started
  // before the check. `allSettled` accepts the rejection that a dismissal causes.
  await Promise.allSettled(openModal.mock.results.map(({ value }) => value));
  expect(go.mock.lastCall?.[0]).toBe(end);
});
