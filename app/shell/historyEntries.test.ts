/*
 * Tests how the browser's Back and Forward work with pages and with layers such as dialogs, which
 * get history entries of their own. The tests drive the real `history` object and poll, since its
 * steps take effect asynchronously. They compare the router's state, the address and the
 * `history.state` fields `layers`, `page` and `from`, because these can drift apart when a step is
 * cancelled or rejected.
 */
import { expect, test, vi } from 'vitest';
import { startServices } from '../testing';
import { HistoryEntries } from './historyEntries';

const html5 = { config: {}, facts: {} };

test.each([
  ['paths', '/404', html5],
  ['hash URLs', '/#/404', { ...html5, config: { html5Mode: false } }],
])(
  'with %s, Back closes the topmost layer and skips entries of layers that are already closed',
  async (_, url, profile) => {
    const { services } = startServices(url, { profile });
    const { globals, stateService } = services.router;
    const entries = services.get(HistoryEntries);
    const expectState = (page: string) => expect.poll(() => globals.current.name).toBe(page);
    const closed: string[] = [];
    // Returns the function that closes the layer from the page. The callback runs when a history
    // step closes it.
    const open = (name: string) => entries.addLayer(() => closed.push(name));
    // Each attempt empties the list, so all expected names must have arrived since the previous
    // attempt, in this order.
    const hasClosed = (...names: string[]) => expect.poll(() => closed.splice(0)).toEqual(names);
    await expectState('main.404');
    await stateService.go('main.403');

    open('panel');
    open('window');
    history.back();
    await hasClosed('window');
    // Opened and closed at once: the menu's callback must not run during the steps back.
    open('menu')();
    open('question');
    // Closes the remaining layers from the top down with one jump.
    history.go(-2);
    await hasClosed('question', 'panel');
    // Forward does not reopen layers.
    history.forward();
    // The entry still exists with its count of 2, but no callback runs and no layer returns.
    await expect.poll(() => history.state.layers).toBe(2);

    // Two steps at once: closes the dialog, then leaves the page.
    open('window');
    history.go(-2);
    await expectState('main.404');
    await hasClosed('window');
    history.forward();
    await expectState('main.403');
  },
);

test('Back from a page that was opened from a layer leads to the page below the layer; a layer that refuses to close keeps its entry', async () => {
  const { services } = startServices('/404');
  const { globals, stateService } = services.router;
  const entries = services.get(HistoryEntries);
  await expect.poll(() => globals.current.name).toBe('main.404');
  const close = entries.addLayer(() => {});
  await stateService.go('main.403');
  // Closed after its page was left, so its entry now lies between the two pages and Back must pass
  // over it.
  close();
  history.back();
  await expect.poll(() => globals.current.name).toBe('main.404');

  let attempts = 0;
  entries.addLayer(() => {
    attempts += 1;
    // Returning false keeps the layer open. The second round shows that its entry was restored, as
    // Back reaches the layer again instead of leaving the page.
    return false;
  });
  for (const times of [1, 2]) {
    history.back();
    await expect.poll(() => attempts).toBe(times);
  }
  expect(globals.current.name).toBe('main.404');
});

// Closing the layer and replacing the page follow each other without a pause. The replacement must
// take the place of the 404 page, not get lost with the layer's entry.
test('Back leads to the page that replaced another one right after a layer was closed', async () => {
  const { services } = startServices('/404');
  const { globals, stateService } = services.router;
  await expect.poll(() => globals.current.name).toBe('main.404');
  const close = services.get(HistoryEntries).addLayer(() => {});
  close();
  await stateService.go('main.faq', {}, { location: 'replace' });
  await stateService.go('main.403');
  history.back();
  await expect.poll(() => globals.current.name).toBe('main.faq');
  expect(location.pathname).toBe(stateService.href('main.faq'));
});

test('Back cancels a pending transition and keeps the current page', async () => {
  const { services } = startServices('/404');
  const { getHistory, rootScope, router } = services;
  await expect.poll(() => router.globals.current.name).toBe('main.404');
  // Keeps the transition pending until the test resolves it, after Back has already cancelled it.
  let resolveData = () => {};
  const data = () => new Promise<void>((resolve) => (resolveData = resolve));
  router.stateRegistry.register({ name: 'main.slow', url: '/slow', resolve: { data } });
  getHistory().push('/slow');
  await expect.poll(() => rootScope.isAppLoading).toBe(true);
  history.back();
  await expect.poll(() => location.pathname).toBe('/404');
  resolveData();
  await expect.poll(() => rootScope.isAppLoading).toBe(false);
  // The late data must not open the slow page.
  expect(router.globals.current.name).toBe('main.404');
});

test('Back that a guard rejects keeps all history entries, and a dialog opened by the guard', async () => {
  const { services } = startServices('/404');
  const { globals, stateService, transitionService } = services.router;
  await expect.poll(() => globals.current.name).toBe('main.404');
  await stateService.go('main.faq');
  await stateService.go('main.403');
  // Kept to prove that a rejected Back ends on the entry of the same page.
  const { page } = history.state;
  const close = vi.fn();
  // Rejects transitions away from this page and opens a layer once the rejection is known, as a
  // confirmation dialog would.
  const allow = transitionService.onBefore({ from: 'main.403' }, ({ promise }) => {
    promise.catch(() => {}).then(() => services.get(HistoryEntries).addLayer(close));
    return false;
  });
  for (const times of [1, 2]) {
    history.back();
    // The address is back on the current page and the dialog has its entry, so the next Back
    // closes the dialog instead of asking again.
    await expect.poll(() => history.state).toMatchObject({ page, layers: 1 });
    expect(location.pathname).toBe(stateService.href('main.403'));
    history.back();
    await expect.poll(() => close).toHaveBeenCalledTimes(times);
  }
  // Removes the guard. Back then reaches the previous page, which shows that the rejected attempts
  // used up no entries.
  allow();
  history.back();
  await expect.poll(() => globals.current.name).toBe('main.faq');
});

test.each([
  ['redirects to it', { redirectTo: 'main.403' }],
  ['requires a login by now', { data: { requireRegistered: true } }],
])('Back leaves the page, even if the previous one %s', async (_, change) => {
  const { services } = startServices('/404');
  const { globals, stateService } = services.router;
  const expectState = (page: string) => expect.poll(() => globals.current.name).toBe(page);
  await expectState('main.404');
  services.router.stateRegistry.register({ name: 'main.offer', url: '/offer' });
  await stateService.go('main.offer');
  await stateService.go('main.403');
  // Changes the state after it was visited, so its history entry leads to a page that no longer
  // opens.
  Object.assign(stateService.get('main.offer'), change);
  history.back();
  // The first Back ends on the current page again, but `from` now names the 404 page, and the
  // second Back goes there.
  await expect.poll(() => history.state.from).toBe('/404');
  await expect.poll(() => location.pathname).toBe(stateService.href('main.403'));
  history.back();
  await expectState('main.404');
});

test('`navigateBackTo` opens the previous page without a new history entry, even if an iframe consumed the step back', async () => {
  const { services } = startServices('/404');
  const { router, utilService } = services;
  const expectState = (page: string) => expect.poll(() => router.globals.current.name).toBe(page);
  await expectState('main.404');
  await router.stateService.go('main.faq');
  await router.stateService.go('main.403');
  await utilService.navigateBackTo('main.faq', {});
  // An extra entry for the FAQ page would make this step end somewhere else.
  history.back();
  await expectState('main.404');

  await router.stateService.go('main.faq');
  // A step without effect stands in for one that an iframe's history consumed. The page must open
  // even so.
  const step = vi.spyOn(history, 'go').mockImplementation(() => {});
  await utilService.navigateBackTo('main.404', {});
  step.mockRestore();
  await expectState('main.404');
});
