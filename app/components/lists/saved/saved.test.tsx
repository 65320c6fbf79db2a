import { render, screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { StoreProduct } from '../../../shared/records/product';
import type { ListItem, SavedList } from '../../../shared/records/savedList';
import { ServicesContext } from '../../../shell/services';
import { clickButton, openShop, startServices } from '../../../testing';
import { AddToList } from './AddToList';
import { formatListItem } from './listItems';

const shopper = { signedIn: true, intent: 'pickup', storeId: 312 } as const;
const amounts = (list?: Pick<SavedList, 'items'>) =>
  Object.fromEntries((list?.items ?? []).map(({ quantity, store_product }) => [store_product.id, quantity]));

async function openLists() {
  const { sandbox, services } = startServices('/404', { shopper });
  await services.auth.ready();
  const { http, list } = services;
  await waitFor(() => expect(list.lists.map(({ id }) => id)).toEqual(['3', '2', '1']));
  const product = (id: number) => http.request<StoreProduct>('GET', ['store_products', id]);
  const onServer = () => http.request<SavedList>('GET', ['user_lists', 2]);
  const sent = vi.spyOn(globalThis, 'fetch');
  const puts = () => sent.mock.calls.filter(([, init]) => init?.method === 'PUT').map(([, init]) => String(init?.body));
  const tacos = () => list.find(2) as SavedList;
  return { sandbox, services, list, product, onServer, puts, tacos };
}

test('quick changes of a list show at once and reach the server one after the other, the latest last', async () => {
  const { sandbox, list, onServer, puts, tacos } = await openLists();
  sandbox.delay('PUT /user_lists/2', 30);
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

test('an answer that is older than the last change doesn’t undo it', async () => {
  const { list, onServer, tacos } = await openLists();
  const { fetch } = globalThis;
  let arrive = () => {};
  const isLate = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  globalThis.fetch = async (...request) => {
    globalThis.fetch = fetch;
    const reply = await fetch(...request);
    await isLate;
    return reply;
  };
  const refreshed = list.refresh();
  const change = (quantity: number, at: number) =>
    list.update({
      ...tacos(),
      items: tacos().items.map((item, index) => (index === at ? { ...item, quantity } : item)),
    });
  await change(5, 0);
  arrive();
  await refreshed;
  await change(6, 1);
  expect(Object.values(amounts(await onServer())).slice(0, 2)).toEqual([5, 6]);
});

test('what somebody else has changed in a list stays when an older page changes it', async () => {
  const { services, list, onServer, tacos } = await openLists();
  const [first, second, third] = tacos().items as [ListItem, ListItem, ListItem];
  const items = [
    { ...first, quantity: 7 },
    { ...second, quantity: 0 },
  ];
  await services.http.request('PUT', ['user_lists', 2], { body: { name: 'Burritos', items } });
  const change = (quantity: number) =>
    list.update({
      ...tacos(),
      items: tacos().items.map((item) => (item.id === third.id ? { ...item, quantity } : item)),
    });
  await Promise.all([change(4), change(third.quantity)]);
  await change(2);
  expect(amounts(await onServer())).toEqual({ 201: 7, 905: 2, 508: 1 });
  expect(amounts(tacos())).toEqual({ 201: 7, 905: 2, 508: 1 });
  expect(tacos().name).toBe('Burritos');
});

test('what is taken out of a list and put back while another change is on its way stays there', async () => {
  const { list, onServer, product, tacos } = await openLists();
  const milk = await product(201);
  const renamed = list.update({ ...tacos(), name: 'Burritos' });
  void list.removeItems([milk], tacos());
  await Promise.all([renamed, list.addItems([milk], tacos())]);
  expect(amounts(await onServer())).toEqual({ 201: 1, 410: 1, 905: 1, 508: 1 });
});

test.each([
  ['refused', 400, ['3', '2', '1'], 'Taco night'],
  ['deleted elsewhere', 404, ['3', '1'], undefined],
])('a list whose change is %s shows as the server has it, and says so', async (_, status, ids, name) => {
  const { sandbox, services, list, tacos } = await openLists();
  if (status === 404) await services.http.request('DELETE', ['user_lists', 2], { body: {} });
  else sandbox.fail('PUT /user_lists/:id', status, 1, { message: 'No such name' });
  await list.update({ ...tacos(), name: 'Burritos' });
  expect(list.lists.map(({ id }) => id)).toEqual(ids);
  expect(list.find(2)?.name).toBe(name);
  expect(services.modals.dialogs).toHaveLength(1);
});

test('a change that counts as lost shows when the server can say that it has taken it', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true, advanceTimeDelta: 200 });
  onTestFinished(() => void vi.useRealTimers());
  const { sandbox, list, tacos } = await openLists();
  sandbox.loseResponse('PUT /user_lists/2');
  sandbox.fail('GET /user_lists', 503);
  await list.update({ ...tacos(), name: 'Burritos' });
  expect(tacos().name).toBe('Taco night');
  await waitFor(() => expect(tacos().name).toBe('Burritos'));
});

test('who looks at a list that was deleted elsewhere reads so over the others', async () => {
  const { services } = openShop('/account/lists/2', { shopper });
  const { http, list, modals, router } = services;
  await screen.findByRole('heading', { name: 'Taco night' });
  await http.request('DELETE', ['user_lists', 2], { body: {} });
  await list.update({ ...(list.find(2) as SavedList), name: 'Burritos' });
  await waitFor(() => expect(router.globals.current.name).toBe('lists'));
  expect(modals.dialogs).toHaveLength(1);
});

test('whoever signs in sees nothing of the lists of the shopper before him', async () => {
  const { sandbox, services, list } = await openLists();
  sandbox.fail('GET /user_lists', 500);
  await services.auth.login('olivia@example.com', 'groceries1');
  expect(list.lists).toEqual([]);
});

test('products are on a list once, each with its own options', async () => {
  const { list, product, puts, tacos } = await openLists();
  const [cream, ham, grapes] = await Promise.all([508, 301, 127].map(product));
  const cut = (id: number) => [{ id: 1, option_name: 'Thickness', item: { id, name: `${id}` } }];
  await list.addItems([cream as StoreProduct], tacos());
  expect(puts()).toHaveLength(0);

  await list.addItems([cream as StoreProduct, grapes as StoreProduct], tacos());
  expect(amounts(tacos())).toMatchObject({ 508: 1, 127: grapes?.ordering_parameters.min });

  await list.addItems([ham as StoreProduct], tacos(), cut(101));
  const isIn = (id: number) => list.itemsInList([ham as StoreProduct], tacos(), cut(id));
  expect([isIn(101), isIn(103)]).toEqual([true, false]);
  await list.addItems([ham as StoreProduct], tacos(), cut(103));
  await list.removeItems([ham as StoreProduct], tacos(), cut(101));
  expect([isIn(101), isIn(103)]).toEqual([false, true]);
  expect(JSON.parse(puts().at(-1) ?? '')).toMatchObject({ require_pricing: true });

  // An order may have brought the same without options.
  const [plain] = formatListItem(ham as StoreProduct);
  await list.update({ ...tacos(), items: [...tacos().items, plain as ListItem] });
  await list.removeItems(tacos().items.slice(-1), tacos());
  expect(isIn(103)).toBe(true);
  await expect(list.create('')).rejects.toThrow();
});

test('the box for all ticks what can be had, and the last of one comes off the list', async () => {
  const user = userEvent.setup();
  const { services } = openShop('/account/lists/3', { shopper });
  const boxes = await screen.findAllByRole('checkbox', { name: /^Select / });
  const [all, ...lines] = boxes as HTMLInputElement[];
  expect(lines.filter(({ disabled }) => disabled)).toHaveLength(1);
  await user.click(all as HTMLElement);
  expect(lines.filter(({ checked }) => checked)).toHaveLength(3);
  await user.click(lines[0] as HTMLElement);
  expect(all?.checked).toBe(false);
  screen.getByRole('button', { name: 'Remove from List' });

  const cake = lines[0]?.closest('tr') as HTMLElement;
  await user.click(within(cake).getByRole('button', { name: /^Remove/ }));
  await waitFor(() => expect(cake.isConnected).toBe(false));
  screen.getByText('Celebration Cake each was removed');
  await waitFor(() => expect(document.activeElement).toBe(lines[1]));
  expect(screen.queryByRole('button', { name: 'Remove from List' })).toBeNull();
  await user.click(screen.getByRole('button', { name: 'Remove Unavailable Items' }));
  await waitFor(() => expect(services.list.find(3)?.items).toHaveLength(2));
});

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

test('a list that another device has just made can be chosen', async () => {
  const { services, open } = await openAddToList();
  await services.http.request('POST', ['user_lists'], { body: { name: 'Made on the phone', items: [] } });
  await open();
  await screen.findByRole('button', { name: 'Made on the phone' });
});

test('the menu announces to which list a product was added', async () => {
  const { open } = await openAddToList();
  await open();
  await clickButton('Birthday party');
  await screen.findByText('Added to list Birthday party', { selector: '[aria-live]' });
});

test('a line costs what its options cost, also when its page is loaded anew', async () => {
  const { services } = openShop('/account/lists', { shopper: { ...shopper, storeId: 205 } });
  await services.auth.ready();
  const { http, router } = services;
  const tray = await http.request<StoreProduct>('GET', ['store_products', 1704]);
  const base = { id: 1802, name: '30 guests', price: 45 };
  const items = formatListItem(tray, [{ id: 18, option_name: 'Guests', base }]);
  const { id } = await http.request<SavedList>('POST', ['user_lists'], { body: { name: 'Office party', items } });
  await router.stateService.go('list', { list_id: id });
  const line = await screen.findByRole('row', { name: /30 guests/ });
  expect(line.textContent).toContain('$85.79');
});

test('Escape closes the window that says why a list was refused, not the menu under it', async () => {
  const { sandbox, services, open } = await openAddToList();
  await open();
  sandbox.fail('POST /user_lists', 400, 1, { message: 'No such name' });
  await userEvent.type(await screen.findByLabelText('Create a new list'), 'Party{Enter}');
  // Browsers let nothing behind the window have the focus.
  (await screen.findByRole('button', { name: 'Ok' })).focus();
  await userEvent.keyboard('{Escape}');
  await waitFor(() => expect(services.modals.dialogs).toHaveLength(0));
  screen.getByLabelText('Create a new list');
});
