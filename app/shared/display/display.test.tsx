/*
 * Checks two things that change over time in a test shop: the growing placeholder, with faked
 * timers, and the document title across page changes, with real ones. The second test leads one
 * router through a chain of transitions, so each step starts from the title that the previous one
 * left.
 */
import { act, render, waitFor } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { ServicesContext } from '../../shell/services';
import { openShop } from '../../testing';
import { PlaceholderImage } from './PlaceholderImage';

test('`PlaceholderImage` adds cells up to a limit', async () => {
  const { services } = openShop();
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const { container, unmount } = render(
    <ServicesContext value={services}>
      <PlaceholderImage type="productCell" />
    </ServicesContext>,
  );
  onTestFinished(unmount);
  const countCells = () => container.querySelectorAll('img').length;
  expect(countCells()).toBe(1);
  await act(() => vi.advanceTimersByTimeAsync(500));
  expect(countCells()).toBe(2);
  // Without the limit, ten more steps would make 2 + 10 = 12 cells.
  for (let step = 0; step < 10; step++) await act(() => vi.advanceTimersByTimeAsync(500));
  expect(countCells()).toBe(10);
});

test('the title stays until the next page is shown, even after a failed transition, and falls back to the client name', async () => {
  const { services } = openShop('/no-such-page', { shopper: { intent: 'pickup' } });
  const { router } = services;
  const { go } = router.stateService;
  const isTitled = (title: string) => waitFor(() => expect(document.title).toBe(title));
  await isTitled('Page not found | Dunmore');
  await go('main.faq');
  // `TitleService` acts on a finished transition in a timeout of its own. Waiting for a task lets
  // that timeout run first, so the check would notice if it replaced the page's title.
  await new Promise((resolve) => setTimeout(resolve));
  expect(document.title).toBe('FAQ | Dunmore');

  // `data` stays pending until `fail` rejects it, which holds the transition open long enough to
  // look at the title midway.
  let fail = () => {};
  const data = () => new Promise((_, reject) => (fail = reject));
  router.stateRegistry.register({ name: 'main.nameless', url: '/nameless', resolve: { data } });
  // The rejection is expected; catching it here keeps the later `await transition` from failing
  // the test.
  const transition = go('main.nameless').catch(() => {});
  await waitFor(() => expect(router.globals.transition).toBeTruthy());
  await new Promise((resolve) => setTimeout(resolve));
  expect(document.title).toBe('FAQ | Dunmore');
  fail();
  await transition;
  await go('main.shop.flyer');
  await isTitled('Weekly Ad | Dunmore');
  // The expected title has no page part, which is what `setTitle` gives when it is called without
  // a page.
  await go('main.sideCart');
  await isTitled('Dunmore');
});
