/*
 * Opens the substitutions page against a sandbox server and drives it as a shopper would, checking
 * both what is displayed and what the server has stored. Most tests fail or hold a chosen request
 * first, because the order of overlapping saves, removals and list fetches is what they are about.
 * Held requests go on only after the returned release function is called, so the clicks before it
 * happen while the request is pending.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { openShop } from '../../../testing';

const shopper = { signedIn: true, storeId: 312 };
const PAGE = '/account/substitutions';

test('settings are saved, and reverted if the server rejects them', async () => {
  const user = userEvent.setup();
  const { sandbox, services } = openShop(PAGE, { shopper });
  const choice = await screen.findByRole<HTMLInputElement>('checkbox', { name: 'Allow Substitution' });
  // The box starts ticked. The rejected click would have unticked it, so finding it ticked after
  // the dialog shows the revert; the second click is then expected to store false.
  sandbox.fail('PATCH /user', 400);
  await user.click(choice);
  await user.click(await screen.findByRole('button', { name: 'Ok' }));
  expect(choice.checked).toBe(true);
  await user.click(choice);
  await waitFor(() => expect(services.auth.user?.always_allow_substitution).toBe(false));

  // The first product's box starts unticked, so after the rejected save it has to end up unticked
  // again.
  const [first] = screen.getAllByRole<HTMLInputElement>('checkbox', { name: /^Allow\?/ });
  sandbox.fail('PUT /item_comments/:id', 400);
  await user.click(first as HTMLElement);
  await user.click(await screen.findByRole('button', { name: 'Ok' }));
  await waitFor(() => expect(first?.checked).toBe(false));
});

test('the last of several quick clicks is saved, even if responses are slow', async () => {
  const user = userEvent.setup();
  const { sandbox, services } = openShop(PAGE, { shopper });
  const [first] = await screen.findAllByRole<HTMLInputElement>('checkbox', { name: /^Allow\?/ });
  // Keeps the first save open while the second click is made, so that the second save has to wait
  // in the queue.
  const release = sandbox.holdRequest('PUT /item_comments/:id');
  await user.click(first as HTMLElement);
  await user.click(first as HTMLElement);
  const { http } = services;
  // Installed after both clicks, so it records only requests sent from here on.
  const saved = vi.spyOn(http, 'request');
  release();
  await waitFor(() => expect(saved).toHaveBeenCalledWith('PUT', expect.anything(), expect.anything()));
  await saved.mock.results[0]?.value;
  const { items } = await http.request<{ items: { allow_sub: boolean }[] }>('GET', ['item_comments']);
  // Compares the stored value with the displayed one, which makes the check independent of the
  // initial setting.
  expect(items[0]?.allow_sub).toBe(first?.checked);
});

test('a list response doesn’t revert a pending change', async () => {
  const { sandbox } = openShop(PAGE, { shopper });
  const [first] = await screen.findAllByRole<HTMLInputElement>('checkbox', { name: /^Allow\?/ });
  const expected = !first?.checked;
  // The removal below queues up behind this held change, and the list is fetched after both. A
  // list fetched earlier would still contain the old setting and untick or tick the box again.
  const release = sandbox.holdRequest('PUT /item_comments/:id');
  await userEvent.click(first as HTMLElement);
  const removeButtons = screen.getAllByRole('button', { name: /^Remove/ });
  // Removes the last entry, so that the first row, whose setting is checked at the end, stays in
  // the table.
  await userEvent.click(removeButtons.at(-1) as HTMLElement);
  release();
  await waitFor(() =>
    expect(screen.getAllByRole('button', { name: /^Remove/ })).toHaveLength(removeButtons.length - 1),
  );
  expect(first?.checked).toBe(expected);
});

test('a change made while the list is fetched stays visible', async () => {
  const { sandbox, services } = openShop(PAGE, { shopper });
  const [first] = await screen.findAllByRole<HTMLInputElement>('checkbox', { name: /^Allow\?/ });
  const expected = !first?.checked;
  const fetched = vi.spyOn(services.http, 'request');
  // Holds the fetch that follows the removal. The click below then replaces the store's list
  // during that request, so the store has to drop the response and fetch again after the queued
  // save.
  const release = sandbox.holdRequest('GET /item_comments');
  await userEvent.click(screen.getAllByRole('button', { name: /^Remove/ }).at(-1) as HTMLElement);
  await waitFor(() => expect(fetched).toHaveBeenCalledWith('GET', ['item_comments'], expect.anything()));
  await userEvent.click(first as HTMLElement);
  release();
  await waitFor(() => expect(fetched).toHaveBeenCalledWith('PUT', ['item_comments', 1], expect.anything()));
  // Lets the recorded requests settle, failed ones included, so that a late list response has had
  // its chance to overwrite the box.
  await Promise.allSettled(fetched.mock.results.map(({ value }) => value));
  expect(first?.checked).toBe(expected);
});

test('notes can be edited and removed, and products without a category are hidden', async () => {
  const user = userEvent.setup();
  const { sandbox } = openShop(PAGE, { shopper });
  // Spies on fetch itself, so the bodies are compared as the JSON strings that are sent.
  const sent = vi.spyOn(globalThis, 'fetch');
  await user.click((await screen.findAllByRole('button', { name: /^Edit item note/ }))[0] as HTMLElement);
  // Typed at the end of the existing note: "Ripe ones, please" becomes "Ripe ones, please!", and
  // Enter saves it.
  await user.keyboard('!{Enter}');
  const bodies = () => sent.mock.calls.flatMap(([, init]) => (init?.method === 'PUT' ? [init.body] : []));
  await waitFor(() => expect(bodies()).toEqual([JSON.stringify({ comment: 'Ripe ones, please!', allow_sub: false })]));

  const store_product = { id: 1, name: 'Nobody’s', status: true, categories: [] };
  // Here the helper replaces a successful reply. The fetch after the removal returns a single
  // entry whose product has no category, so no group is left and the whole table has to vanish.
  sandbox.fail('GET /item_comments', 200, 1, { items: [{ id: 9, comment: '', allow_sub: true, store_product }] });
  await user.click(screen.getAllByRole('button', { name: /^Remove/ })[0] as HTMLElement);
  await waitFor(() => expect(screen.queryByRole('table')).toBeNull());
});

test('changing a setting keeps the note that another device has changed', async () => {
  const { services } = openShop(PAGE, { shopper });
  const [first] = await screen.findAllByRole<HTMLInputElement>('checkbox', { name: /^Allow\?/ });
  const { http } = services;
  // Goes past the store, so the page still holds the old note, as it would after a change on
  // another device. The setting is sent unchanged, to alter the note alone.
  await http.request('PUT', ['item_comments', 1], { body: { comment: 'Green ones', allow_sub: first?.checked } });
  await userEvent.click(first as HTMLElement);
  // Polled below, because the save first fetches the latest list and sends its change only
  // afterwards.
  const saved = () => http.request<{ items: object[] }>('GET', ['item_comments']);
  await expect
    .poll(async () => (await saved()).items[0])
    .toMatchObject({ comment: 'Green ones', allow_sub: first?.checked });
});

test('a removed entry disappears even if the list can’t be fetched again, and the next one gets the focus', async () => {
  const { sandbox } = openShop(PAGE, { shopper });
  const removeButtons = await screen.findAllByRole('button', { name: /^Remove/ });
  // Only the fetch after the removal fails. The row still has to go, because the store filters its
  // local list before fetching.
  sandbox.fail('GET /item_comments', 500);
  await userEvent.click(removeButtons[0] as HTMLElement);
  await waitFor(() => expect(screen.queryAllByRole('button', { name: /^Remove/ })).toEqual(removeButtons.slice(1)));
  // Compares with the button element found before the removal, so the remaining rows must have
  // kept their DOM nodes.
  await waitFor(() => expect(document.activeElement).toBe(removeButtons[1]));
});

test('in catering mode the page redirects to the home page', async () => {
  const eComLight = { enabled: true, fulfillmentType: 'pickup' } as const;
  const config = { eComLight, shoppingSelector: { catering: { exists: true } } };
  const { services } = openShop('/account', { shopper, profile: { config } });
  await screen.findByRole('navigation', { name: 'Account' });
  // The intent changes after the account page has opened, so it is the following navigation that
  // has to be redirected.
  await services.auth.setIntent('catering');
  await services.router.stateService.go('main.account.substitutions');
  expect(services.router.globals.current.name).toBe('main.home');
});
