/*
 * Tests components, pages and other chunks that are loaded on demand, with downloads that fail a
 * set number of times. One call of `loadOnce` survives a single failure by loading again, so a
 * test that needs a visible failure has to let two downloads in a row fail.
 */
import { act, render, screen } from '@testing-library/react';
import { createRoot } from 'react-dom/client';
import { expect, onTestFinished, test, vi } from 'vitest';
import { clickButton, startServices } from '../testing';
import { LoadingFallback, lazyComponent, lazyPages, loadOnce } from './lazyLoading';
import { ServicesContext } from './services';
import { createServices } from './start';

const Greeting = ({ name }: { name: string }) => <p>Hello {name}</p>;

/** Returns a download that fails several times. */
function failing(times: number) {
  const load = vi.fn(async () => Greeting);
  // Each rejection is used up by one call, in order: with `times` 2, calls 1 and 2 fail and call 3
  // delivers `Greeting`.
  for (let count = 0; count < times; count++) load.mockRejectedValueOnce(new Error('Lost'));
  return load;
}

test('`lazyComponent` shows an error after a failed load if it has a `LoadingFallback`, and renders after a retry', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // Two failures use up the first attempt and its silent repetition. The third download, which
  // succeeds, belongs to the later retry.
  const [Awaited, Quiet] = [lazyComponent(failing(2), LoadingFallback), lazyComponent(failing(2))];
  const { container } = render(
    <ServicesContext value={createServices()}>
      <Awaited name="Ann" />
      <Quiet name="Ben" />
    </ServicesContext>,
  );
  // Only the component with `LoadingFallback` shows dots; the other one leaves its place empty.
  expect(container.querySelectorAll('.loading-dots')).toHaveLength(1);
  await act(() => vi.advanceTimersByTimeAsync(1000));
  // Compares the whole text, which also proves that the component without a fallback fails
  // silently.
  expect(container.textContent).toBe('Failed to load module. Retry');
  await act(() => vi.advanceTimersByTimeAsync(2000));
  // Nobody has pressed “Retry”: both components have loaded again by themselves, within three
  // seconds in total.
  expect(container.textContent).toBe('Hello AnnHello Ben');
  expect(screen.queryByText(/Failed/)).toBeNull();
});

test('a chunk that is lost once is loaded again, without a message', async () => {
  await expect(loadOnce(failing(1))()).resolves.toBe(Greeting);
});

test('“Retry” loads a `lazyComponent` at once', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const Late = lazyComponent(failing(2), LoadingFallback);
  render(
    <ServicesContext value={createServices()}>
      <Late name="Ann" />
    </ServicesContext>,
  );
  // Real timers run here, and `findByText` gives up after a second by default, so the click has to
  // start the load without a long pause.
  await clickButton('Retry');
  await screen.findByText('Hello Ann');
});

test('`lazyComponent` renders if its chunk is loaded between render and effect', async () => {
  // With `act` React would run the effects immediately.
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', false);
  // Uses a root of its own, since `render` of Testing Library would wrap the drawing in `act`.
  const page = document.createElement('div');
  const root = createRoot(page);
  onTestFinished(() => {
    root.unmount();
    vi.unstubAllGlobals();
  });
  let resolveLoad = (_: typeof Greeting) => {};
  const load = vi.fn(
    () =>
      new Promise<typeof Greeting>((resolve) => {
        // Keeps the promise pending until the test resolves it.
        resolveLoad = resolve;
      }),
  );
  const Late = lazyComponent(load);
  // The key keeps Ann mounted on the second draw, so that only Ben is new. React calls the `ref`
  // on commit, after Ben has rendered without the chunk but before his effect runs; that is where
  // the load resolves.
  const draw = (...names: string[]) =>
    root.render(
      <ServicesContext value={createServices()}>
        {names.map((name) => (
          <Late key={name} name={name} />
        ))}
        {names.length > 1 && <i ref={() => resolveLoad(Greeting)} />}
      </ServicesContext>,
    );
  draw('Ann');
  // Until `load` has run, `resolveLoad` does nothing, and the second draw would resolve nothing.
  await vi.waitFor(() => expect(load).toHaveBeenCalled());
  draw('Ann', 'Ben');
  await vi.waitFor(() => expect(page.textContent).toBe('Hello AnnHello Ben'));
});

test('`lazyPages` replaces the routes by the loaded states, after a retry if the first load fails', async () => {
  const { services } = startServices('/404');
  const { globals, stateRegistry, stateService } = services.router;
  const diary = { name: 'main.diary', url: '/diary' };
  const load = vi
    .fn(async () => ({ default: () => [{ name: diary.name, data: { isLoaded: true } }] }))
    .mockRejectedValueOnce(new Error())
    .mockRejectedValueOnce(new Error());
  for (const state of lazyPages(services, [[diary], load])) stateRegistry.register(state);
  // Uses up both rejections, so this transition fails; the next one triggers the third download
  // and gets the state with `isLoaded`.
  await stateService.go(diary.name).catch(() => {});
  await stateService.go(diary.name);
  expect(globals.current.data.isLoaded).toBe(true);
});
