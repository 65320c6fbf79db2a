/*
 * Tests saved lists against a sandbox server whose responses can be delayed, failed or lost,
 * partly through the list service and partly through the rendered shop. Requests made directly
 * with `http` play the part of another device, because the list service doesn't learn of them.
 * Many tests use list 2, "Taco night", with the products 201, 410, 905 and 508 in this order, each
 * with quantity 1. They usually compare the list that is shown with the one that the server has
 * saved.
 */
import { fireEvent, render, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { StoreProduct } from '../../../shared/records/product';
import type { ListItem, SavedList } from '../../../shared/records/savedList';
import { ServicesContext } from '../../../shell/services';
import { clickButton, openShop, startServices } from '../../../testing';
import { AddToList } from './AddToList';
import { formatListItem } from './listItems';

const shopper = { signedIn: true, intent: 'pickup', storeId: 312 } as const;
/**
 * Maps product ids to quantities. If a product has several lines, the last one wins, so this suits
 * only lists with one line per product; a missing list gives an empty object.
 */
const amounts = (list?: Pick<SavedList, 'items'>) =>
  Object.fromEntries((list?.items ?? []).map(({ quantity, store_product }) => [store_product.id, quantity]));

/**
 * Starts the services without a rendered page and waits until the three lists are loaded. The spy
 * on `fetch` comes after that, so it records only what the test itself causes.
 */
async function openLists() {
  const { sandbox, services } = startServices('/404', { shopper });
  await services.auth.ready();
  const { http, list } = services;
  await waitFor(() => expect(list.lists.map(({ id }) => id)).toEqual(['3', '2', '1']));
  const product = (id: number) => http.request<StoreProduct>('GET', ['store_products', id]);
  const onServer = () => http.request<SavedList>('GET', ['user_lists', 2]);
  const sent = vi.spyOn(globalThis, 'fetch');
  // The bodies of all PUT requests so far, including those that a test sends directly with `http`.
  const puts = () => sent.mock.calls.filter(([, init]) => init?.method === 'PUT').map(([, init]) => String(init?.body));
  // Looks the list up on each call, so that a change builds on the newest state and not on a copy
  // from the start of the test.
  const tacos = () => list.find(2) as SavedList;
  return { sandbox, services, list, product, onServer, puts, tacos };
}

test('quick changes of a list are shown immediately and sent one after the other', async () => {
  const { sandbox, list, onServer, puts, tacos } = await openLists();
  sandbox.delay('PUT /user_lists/2', 30);
  // All four updates start without waiting. The delay keeps the first request pending while the
  // others come in, so these are combined: four changes, but two requests, the last of which
  // leaves 5 on the server.
  const changes = [2, 3, 4, 5].map((quantity) =>
    list.update({ ...tacos(), items: tacos().items.map((item) => ({ ...item, quantity })) }),
  );
  expect(amounts(tacos())).toEqual({ 201: 5, 410: 5, 905: 5, 508: 5 });
  expect(tacos().isSyncing).toBe(true);
  await Promise.all(changes);
  expect(puts()).toHaveLength(2);
  expect(amounts(await onServer())).toEqual({ 201: 5, 410: 5, 905: 5, 508: 5 });
  expect(tacos().isSyncing).toBeFalsy();
});

// The refresh reads the list before the change to 5 but delivers it afterwards. If that old state
// were taken over, the second change would be built on it and the first line would fall back to 1.
test('a stale response does not undo a newer change', async () => {
  const { list, onServer, tacos } = await openLists();
  const { fetch } = globalThis;
  let releaseResponse = () => {};
  const released = new Promise<void>((resolve) => {
    releaseResponse = resolve;
  });
  globalThis.fetch = async (...request) => {
    // Puts the usual `fetch` back during the first call, so only the response to the refresh is
    // held and the change below can finish.
    globalThis.fetch = fetch;
    const reply = await fetch(...request);
    await released;
    return reply;
  };
  const refreshed = list.refresh();
  const change = (quantity: number, at: number) =>
    list.update({
      ...tacos(),
      items: tacos().items.map((item, index) => (index === at ? { ...item, quantity } : item)),
    });
  await change(5, 0);
  releaseResponse();
  await refreshed;
  await change(6, 1);
  // Numeric keys of an object are in ascending order, so the first two values belong to products
  // 201 and 410, which are also the first two lines of the list.
  expect(Object.values(amounts(await onServer())).slice(0, 2)).toEqual([5, 6]);
});

test('changes of another device are merged with those of a stale page', async () => {
  const { services, list, onServer, product, tacos } = await openLists();
  const apple = await product(101);
  const [first, second, third] = tacos().items as [ListItem, ListItem, ListItem];
  // The other device raises 201 to 7, removes 410 by setting it to 0 and adds 6 apples. The page
  // still has the old quantities when it makes its own changes.
  const items = [
    { ...first, quantity: 7 },
    { ...second, quantity: 0 },
    ...formatListItem(apple).map((item) => ({ ...item, quantity: 6 })),
  ];
  await services.http.request('PUT', ['user_lists', 2], { body: { name: 'Burritos', items } });
  const change = (quantity: number) =>
    list.update({
      ...tacos(),
      items: tacos().items.map((item) => (item.id === third.id ? { ...item, quantity } : item)),
    });
  // Both devices have now added the apple. `mergeChanges` takes the larger quantity in this case,
  // so the 6 of the other device remains.
  await list.addItems([apple], tacos());
  // Changes the third line to 4 and right back, then to 2. Only the last value may remain, while
  // the name, the 7 and the missing 410 come from the other device.
  await Promise.all([change(4), change(third.quantity)]);
  await change(2);
  expect(amounts(await onServer())).toEqual({ 201: 7, 905: 2, 508: 1, 101: 6 });
  expect(amounts(tacos())).toEqual({ 201: 7, 905: 2, 508: 1, 101: 6 });
  expect(tacos().name).toBe('Burritos');
});

test('"+" adds to the quantity of another device, also after a lost response; a typed number replaces it', async () => {
  const { sandbox, services } = openShop('/account/lists/2', { shopper });
  const { http, list } = services;
  const checkbox = await screen.findByRole('checkbox', { name: /^Select .*Ground Beef/ });
  const line = within(checkbox.closest('tr') as HTMLElement);
  const getSavedQuantity = () => http.request<SavedList>('GET', ['user_lists', 2]).then((saved) => amounts(saved)[201]);
  const changeElsewhere = async (quantity: number) => {
    const { items } = list.find(2) as SavedList;
    const body = { items: items.map((item) => (item.store_product.id === 201 ? { ...item, quantity } : item)) };
    await http.request('PUT', ['user_lists', 2], { body });
  };
  // The page still shows 1 while the server has 3. The click on "+" makes 2 of it on the page, a
  // step of 1, so the server has to end up with 4.
  await changeElsewhere(3);
  // The server saves the change but its answer gets lost. "Retry" must notice this: adding the
  // step once more would give 5.
  sandbox.loseResponse('PUT /user_lists/2');
  await userEvent.click(line.getByRole('button', { name: /^Add item/ }));
  await clickButton('Retry');
  await waitFor(() => expect(list.find(2)?.isSyncing).toBeFalsy());
  expect(await getSavedQuantity()).toBe(4);
  // Now the server has 7 and the page 4. The typed 5 is a fixed quantity and replaces the 7; no
  // difference is calculated.
  await changeElsewhere(7);
  const field = line.getByRole('textbox');
  await userEvent.clear(field);
  await userEvent.type(field, '5{Enter}');
  await waitFor(async () => expect(await getSavedQuantity()).toBe(5));
});

// The server has 7 of everything, the page 1. The typed 5 and the following "+" make 6, which is
// sent as a fixed quantity; as a step it would have changed the 7. Product 410 wasn't touched on
// the page and therefore takes the 7.
test('"+" after a typed number adds to this number, not to the quantity of another device', async () => {
  const { services } = openShop('/account/lists/2', { shopper });
  const { http, list } = services;
  const checkbox = await screen.findByRole('checkbox', { name: /^Select .*Ground Beef/ });
  const line = within(checkbox.closest('tr') as HTMLElement);
  const { items } = list.find(2) as SavedList;
  await http.request('PUT', ['user_lists', 2], { body: { items: items.map((item) => ({ ...item, quantity: 7 })) } });
  // Both changes wait for this request.
  const renamed = list.update({ ...(list.find(2) as SavedList), name: 'Burritos' });
  const field = line.getByRole('textbox');
  // `fireEvent` works synchronously, so the typed number and the click both happen while the
  // renaming is still pending. With `userEvent` the request could end in between.
  fireEvent.change(field, { target: { value: '5' } });
  fireEvent.blur(field);
  fireEvent.click(line.getByRole('button', { name: /^Add item/ }));
  await renamed;
  await waitFor(() => expect(list.find(2)?.isSyncing).toBeFalsy());
  expect(amounts(list.find(2))).toMatchObject({ 201: 6, 410: 7 });
});

test('two steps are counted once each if the response to the first one is lost', async () => {
  const { sandbox, list, onServer, tacos } = await openLists();
  sandbox.loseResponse('PUT /user_lists/2');
  // Marks the items as the "+" button does. The second call reads the list after the first one has
  // changed it, so the page goes from 1 to 2 to 3.
  const addOne = () =>
    list.update({
      ...tacos(),
      items: tacos().items.map((item) => ({ ...item, quantity: item.quantity + 1, isStep: true })),
    });
  await Promise.all([addOne(), addOne()]);
  // A step that was applied again after the lost response would give 4.
  expect(amounts(await onServer())).toEqual({ 201: 3, 410: 3, 905: 3, 508: 3 });
});

test('an item that is removed and added again during a pending update stays in the list', async () => {
  const { list, onServer, product, tacos } = await openLists();
  const milk = await product(201);
  const renamed = list.update({ ...tacos(), name: 'Burritos' });
  // Not awaited, so that the product is added again before the removal has reached the server. The
  // list can then hold the product twice, and `findLine` has to pick the last entry, the added
  // one.
  void list.removeItems([milk], tacos());
  await Promise.all([renamed, list.addItems([milk], tacos())]);
  expect(amounts(await onServer())).toEqual({ 201: 1, 410: 1, 905: 1, 508: 1 });
});

test.each([
  ['rejected', 400, ['3', '2', '1'], 'Taco night'],
  ['deleted elsewhere', 404, ['3', '1'], undefined],
])('a list whose change is %s shows the server state and an error message', async (_, status, ids, name) => {
  const { sandbox, services, list, tacos } = await openLists();
  // Really deletes the list instead of faking the status, so that it is also missing when the
  // lists are loaded again.
  if (status === 404) await services.http.request('DELETE', ['user_lists', 2], { body: {} });
  else sandbox.fail('PUT /user_lists/:id', status, 1, { message: 'No such name' });
  // The promise is fulfilled even though the change fails; the failure becomes visible as a dialog
  // and as the return to the server's state.
  await list.update({ ...tacos(), name: 'Burritos' });
  expect(list.lists.map(({ id }) => id)).toEqual(ids);
  expect(list.find(2)?.name).toBe(name);
  expect(services.modals.dialogs).toHaveLength(1);
});

test('a change whose response was lost is shown once the server responds again', async () => {
  // Comes before the services start, so that their timers use the faked clock too. That clock
  // keeps running by itself, which lets the later attempt to load happen during `waitFor`.
  vi.useFakeTimers({ shouldAdvanceTime: true, advanceTimeDelta: 200 });
  onTestFinished(() => void vi.useRealTimers());
  const { sandbox, list, tacos } = await openLists();
  sandbox.loseResponse('PUT /user_lists/2');
  // With the lists failing to load as well, the page can't find out that the change was saved, so
  // it first shows the old name again.
  sandbox.fail('GET /user_lists', 503);
  await list.update({ ...tacos(), name: 'Burritos' });
  expect(tacos().name).toBe('Taco night');
  await waitFor(() => expect(tacos().name).toBe('Burritos'));
});

test('a rejected new name stays in the form', async () => {
  const { services } = openShop('/account/lists/2', { shopper });
  await clickButton('Edit Name');
  const field = screen.getByRole('textbox', { name: /^List Name/ });
  await userEvent.clear(field);
  await userEvent.type(field, 'Weekly basics{Enter}');
  // Closes the error message. The sandbox refuses this name by itself, without a prepared failure.
  await clickButton('Ok');
  // Searches for the field again, because the form was closed during the request and opened anew,
  // so the earlier element is no longer in the page.
  expect(screen.getByRole<HTMLInputElement>('textbox', { name: /^List Name/ }).value).toBe('Weekly basics');
  expect(services.list.find(2)?.name).toBe('Taco night');
});

test('the page of a list that was deleted elsewhere opens all lists and keeps the error message', async () => {
  const { services } = openShop('/account/lists/2', { shopper });
  const { http, list, modals, router } = services;
  await screen.findByRole('heading', { name: 'Taco night' });
  await http.request('DELETE', ['user_lists', 2], { body: {} });
  // The page learns of the deletion only through this failing change.
  await list.update({ ...(list.find(2) as SavedList), name: 'Burritos' });
  await waitFor(() => expect(router.globals.current.name).toBe('lists'));
  // The redirect has to keep the dialog, or the shopper would end up on another page without a
  // reason.
  expect(modals.dialogs).toHaveLength(1);
});

test('after a login the lists of the previous shopper are gone', async () => {
  const { sandbox, services, list } = await openLists();
  // The lists of the new shopper can't be loaded, so an empty array proves that the old ones were
  // dropped at the login and not just replaced by a response.
  sandbox.fail('GET /user_lists', 500);
  await services.auth.login('olivia@example.com', 'groceries1');
  expect(list.lists).toEqual([]);
});

test('a list contains each product once per configuration', async () => {
  const { list, product, puts, tacos } = await openLists();
  const [cream, ham, grapes] = await Promise.all([508, 301, 127].map(product));
  // Makes the options for one thickness. Two calls with different ids count as two configurations
  // of the same product.
  const cut = (id: number) => [{ id: 1, option_name: 'Thickness', item: { id, name: `${id}` } }];
  await list.addItems([cream as StoreProduct], tacos());
  // Product 508 is already in the list, so adding it again sends no request.
  expect(puts()).toHaveLength(0);

  // One product is known and one is new: 508 keeps its quantity, and the grapes start with their
  // minimum order quantity.
  await list.addItems([cream as StoreProduct, grapes as StoreProduct], tacos());
  expect(amounts(tacos())).toMatchObject({ 508: 1, 127: grapes?.ordering_parameters.min });

  await list.addItems([ham as StoreProduct], tacos(), cut(101));
  // Asks for the ham in exactly this thickness; the ham with the other one must not count.
  const isIn = (id: number) => list.itemsInList([ham as StoreProduct], tacos(), cut(id));
  expect([isIn(101), isIn(103)]).toEqual([true, false]);
  await list.addItems([ham as StoreProduct], tacos(), cut(103));
  await list.removeItems([ham as StoreProduct], tacos(), cut(101));
  expect([isIn(101), isIn(103)]).toEqual([false, true]);
  // Without this flag the response would have no prices of options.
  expect(JSON.parse(puts().at(-1) ?? '')).toMatchObject({ require_pricing: true });

  // The list may also have the product without options, for example from an order.
  const [plain] = formatListItem(ham as StoreProduct);
  await list.update({ ...tacos(), items: [...tacos().items, plain as ListItem] });
  // Passes the line object itself. `findInList` looks for the same object first, because a product
  // without options matches any line of that product, and the ham with thickness 103 would be
  // removed instead.
  await list.removeItems(tacos().items.slice(-1), tacos());
  expect(isIn(103)).toBe(true);
  // An empty name is refused with a rejected promise, so callers have to handle it.
  await expect(list.create('')).rejects.toThrow();
});

test('the "select all" checkbox selects available items, and removing the last piece removes the line', async () => {
  const user = userEvent.setup();
  const { services } = openShop('/account/lists/3', { shopper });
  const boxes = await screen.findAllByRole('checkbox', { name: /^Select / });
  // The box for all items is in the table's head and therefore comes first.
  const [all, ...lines] = boxes as HTMLInputElement[];
  expect(lines.filter(({ disabled }) => disabled)).toHaveLength(1);
  await user.click(all as HTMLElement);
  // List 3 has four lines, one of them unavailable, so "select all" ticks three.
  expect(lines.filter(({ checked }) => checked)).toHaveLength(3);
  await user.click(lines[0] as HTMLElement);
  expect(all?.checked).toBe(false);
  // Two lines are still ticked, so the bar has to be there; `getByRole` throws if it isn't.
  screen.getByRole('button', { name: 'Remove from List' });

  const cake = lines[0]?.closest('tr') as HTMLElement;
  // The cake has quantity 1, so one step down reaches zero and removes the line.
  await user.click(within(cake).getByRole('button', { name: /^Remove/ }));
  await waitFor(() => expect(cake.isConnected).toBe(false));
  screen.getByText('Celebration Cake each was removed');
  // The focus moves to the checkbox of the next line instead of falling back to the body of the
  // page.
  await waitFor(() => expect(document.activeElement).toBe(lines[1]));
  // Removing a line through its quantity clears the whole selection, so the bar disappears
  // although two other lines were ticked.
  expect(screen.queryByRole('button', { name: 'Remove from List' })).toBeNull();
  await user.click(screen.getByRole('button', { name: 'Remove Unavailable Items' }));
  // Of four lines, the cake and the unavailable one are gone.
  await waitFor(() => expect(services.list.find(3)?.items).toHaveLength(2));
});

/**
 * Renders the menu for one product with the services of a running shop. It waits for the three
 * lists first, so that a test can tell later changes from the initial loading.
 */
async function openAddToList() {
  const { sandbox, services } = openShop('/404', { shopper });
  const apple = await services.auth.ready().then(() => services.productsService.getProduct(101));
  await waitFor(() => expect(services.list.lists).toHaveLength(3));
  const page = render(
    <ServicesContext value={services}>
      <AddToList products={[apple]} />
    </ServicesContext>,
  );
  onTestFinished(page.unmount);
  return { sandbox, services, open: () => clickButton(/Save for Later Lists: /) };
}

test('the menu offers a list that another device has just created', async () => {
  const { services, open } = await openAddToList();
  // Bypasses the list service, so the new list can appear only if opening the menu loads the lists
  // again.
  await services.http.request('POST', ['user_lists'], { body: { name: 'Made on the phone', items: [] } });
  await open();
  await screen.findByRole('button', { name: 'Made on the phone' });
});

test('the menu announces to which list a product was added', async () => {
  const { open } = await openAddToList();
  await open();
  await clickButton('Birthday party');
  // The selector accepts the text only in a live region, since visible text alone wouldn't be read
  // out.
  await screen.findByText('Added to list Birthday party', { selector: '[aria-live]' });
});

test('a line includes the prices of its options after a reload', async () => {
  const { services } = openShop('/account/lists', { shopper: { ...shopper, storeId: 205 } });
  await services.auth.ready();
  const { http, router } = services;
  const tray = await http.request<StoreProduct>('GET', ['store_products', 1704]);
  const base = { id: 1802, name: '30 guests', price: 45 };
  const items = formatListItem(tray, [{ id: 18, option_name: 'Guests', base }]);
  // Saved directly on the server, so the list service has no copy and the page has to load the
  // list, with the prices of options, when it opens.
  const { id } = await http.request<SavedList>('POST', ['user_lists'], { body: { name: 'Office party', items } });
  await router.stateService.go('list', { list_id: id });
  const line = await screen.findByRole('row', { name: /30 guests/ });
  expect(line.textContent).toContain('$85.79');
});

test('a list that was created although the connection was lost is found by "Retry"', async () => {
  const { sandbox, services, open } = await openAddToList();
  await open();
  const field = await screen.findByLabelText('Create a new list');
  // The server creates the list but its answer is lost, and the failing GET keeps the service from
  // checking whether the list exists. So the error dialog with "Retry" appears.
  sandbox.loseResponse('POST /user_lists');
  sandbox.fail('GET /user_lists', 500);
  await userEvent.type(field, 'Party{Enter}');
  await clickButton('Retry');
  await screen.findByRole('button', { name: /^Added to list ?Party/ });
  // The error dialog must be gone once the list was found and the product added.
  await waitFor(() => expect(services.modals.dialogs).toHaveLength(0));
});

test('a list whose creation loses its response is created only once, without an error message', async () => {
  const { sandbox, services, open } = await openAddToList();
  await open();
  // Unlike in the previous test, the lists can be loaded here, so the new list is found without
  // asking the shopper.
  sandbox.loseResponse('POST /user_lists');
  await userEvent.type(await screen.findByLabelText('Create a new list'), 'Party{Enter}');
  await screen.findByRole('button', { name: /^Added to list ?Party/ });
  // Simply sending the request again would have created a second list of this name.
  expect(services.list.lists.filter(({ name }) => name === 'Party')).toHaveLength(1);
  expect(services.modals.dialogs).toHaveLength(0);
});

test('Escape closes the error dialog, not the menu behind it, which keeps the rejected name', async () => {
  const { sandbox, services, open } = await openAddToList();
  await open();
  sandbox.fail('POST /user_lists', 400, 1, { message: 'No such name' });
  await userEvent.type(await screen.findByLabelText('Create a new list'), 'Party{Enter}');
  // In browsers, nothing behind the dialog can have the focus.
  (await screen.findByRole('button', { name: 'Ok' })).focus();
  await userEvent.keyboard('{Escape}');
  await waitFor(() => expect(services.modals.dialogs).toHaveLength(0));
  // Finding the field shows that the menu is still open, and its value that the shopper can
  // correct the name instead of typing it again.
  expect(screen.getByLabelText<HTMLInputElement>('Create a new list').value).toBe('Party');
});
