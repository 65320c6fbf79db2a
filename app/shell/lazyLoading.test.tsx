import { act, render, screen } from '@testing-library/react';
import { createRoot } from 'react-dom/client';
import { expect, onTestFinished, test, vi } from 'vitest';
import { startServices } from '../testing';
import { LoadingFallback, lazyComponent, lazyPages } from './lazyLoading';
import { ServicesContext } from './services';
import { createServices } from './start';

const Greeting = ({ name }: { name: string }) => <p>Hello {name}</p>;

test('a component whose code is lost says so where it is waited for, and comes as soon as it can', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const load = () => vi.fn(async () => Greeting).mockRejectedValueOnce(new Error('Lost'));
  const [Awaited, Quiet] = [lazyComponent(load(), LoadingFallback), lazyComponent(load())];
  const { container } = render(
    <ServicesContext value={createServices()}>
      <Awaited name="Ann" />
      <Quiet name="Ben" />
    </ServicesContext>,
  );
  expect(container.querySelectorAll('.loading-dots')).toHaveLength(1);
  await act(() => vi.advanceTimersByTimeAsync(1000));
  expect(container.textContent).toBe('Failed to load module.');
  await act(() => vi.advanceTimersByTimeAsync(2000));
  expect(container.textContent).toBe('Hello AnnHello Ben');
  expect(screen.queryByText(/Failed/)).toBeNull();
});

test('a component whose code comes just after it was drawn shows, too', async () => {
  // Else React leaves no moment between the two.
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', false);
  const page = document.createElement('div');
  const root = createRoot(page);
  onTestFinished(() => {
    root.unmount();
    vi.unstubAllGlobals();
  });
  let bring = (_: typeof Greeting) => {};
  const load = vi.fn(
    () =>
      new Promise<typeof Greeting>((resolve) => {
        bring = resolve;
      }),
  );
  const Late = lazyComponent(load);
  const draw = (...names: string[]) =>
    root.render(
      <ServicesContext value={createServices()}>
        {names.map((name) => (
          <Late key={name} name={name} />
        ))}
        {names.length > 1 && <i ref={() => bring(Greeting)} />}
      </ServicesContext>,
    );
  draw('Ann');
  await vi.waitFor(() => expect(load).toHaveBeenCalled());
  draw('Ann', 'Ben');
  await vi.waitFor(() => expect(page.textContent).toBe('Hello AnnHello Ben'));
});

test('pages that come later are made with the first of them', async () => {
  const { services } = startServices('/404');
  const { globals, stateRegistry, stateService } = services.router;
  const diary = { name: 'main.diary', url: '/diary' };
  const load = vi
    .fn(async () => ({ default: () => [{ name: diary.name, data: { isThere: true } }] }))
    .mockRejectedValueOnce(new Error());
  for (const state of lazyPages(services, [[diary], load])) stateRegistry.register(state);
  await stateService.go(diary.name).catch(() => {});
  await stateService.go(diary.name);
  expect(globals.current.data.isThere).toBe(true);
});
