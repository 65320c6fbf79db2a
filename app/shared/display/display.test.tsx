import { act, render, waitFor } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { ServicesContext } from '../../shell/services';
import { openShop } from '../../testing';
import { PlaceholderImage } from './PlaceholderImage';

test('`PlaceholderImage` adds cells up to `showMax` and disappears once the content is loaded', async () => {
  const { services } = openShop();
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const skeleton = (removeOn: boolean) => (
    <ServicesContext value={services}>
      <PlaceholderImage type="productCell" showMax={3} removeOn={removeOn} />
    </ServicesContext>
  );
  const { container, rerender, unmount } = render(skeleton(false));
  onTestFinished(unmount);
  const counts = [];
  for (const _ of [1, 2, 3, 4]) {
    counts.push(container.querySelectorAll('img').length);
    await act(() => vi.advanceTimersByTimeAsync(500));
  }
  expect(counts).toEqual([1, 2, 3, 3]);
  rerender(skeleton(true));
  expect(container.innerHTML).toBe('');
});

test('the title stays until the next page is shown, even after a failed transition, and falls back to the client name', async () => {
  const { services } = openShop('/no-such-page', { shopper: { intent: 'pickup' } });
  const { router } = services;
  const { go } = router.stateService;
  const isTitled = (title: string) => waitFor(() => expect(document.title).toBe(title));
  await isTitled('Page not found | Dunmore');
  await go('main.faq');
  await new Promise((resolve) => setTimeout(resolve));
  expect(document.title).toBe('FAQ | Dunmore');

  let fail = () => {};
  const data = () => new Promise((_, reject) => (fail = reject));
  router.stateRegistry.register({ name: 'main.nameless', url: '/nameless', resolve: { data } });
  const transition = go('main.nameless').catch(() => {});
  await waitFor(() => expect(router.globals.transition).toBeTruthy());
  await new Promise((resolve) => setTimeout(resolve));
  expect(document.title).toBe('FAQ | Dunmore');
  fail();
  await transition;
  await go('main.shop.flyer');
  await isTitled('Weekly Ad | Dunmore');
  await go('main.sideCart');
  await isTitled('Dunmore');
});
