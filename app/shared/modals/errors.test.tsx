/*
 * Tests the error boundary and the error window, rendered with the services of a started
 * storefront. `show` replaces the reporting call, so a test chooses the event id that the fallback
 * displays, and it unmounts the page when the test ends.
 */
import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import type { ReactNode } from 'react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { ServicesContext } from '../../shell/services';
import { startStorefront } from '../../shell/start';
import { ErrorBoundary } from './ErrorBoundary';
import { ErrorWindow } from './ErrorWindow';

function show(page: ReactNode, eventId?: string) {
  const services = startStorefront();
  const captureException = vi.spyOn(services.errorReporting, 'captureException').mockReturnValue(eventId);
  const shown = render(<ServicesContext value={services}>{page}</ServicesContext>);
  onTestFinished(shown.unmount);
  return { captureException, ...shown };
}

test('`ErrorBoundary` reports an error and renders its children again after a click on "Reload"', async () => {
  // React logs errors caught by a boundary to the console; this keeps the test output readable.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  let isBroken = true;
  function Part() {
    if (isBroken) throw new Error('Broken');
    return 'All is well';
  }
  // Repairs the part before the children render again; otherwise they would throw once more.
  // Passing `onReset` also avoids the page reload.
  const onReset = vi.fn(() => {
    isBroken = false;
  });
  const { captureException } = show(
    <ErrorBoundary onReset={onReset}>
      <Part />
    </ErrorBoundary>,
    'e-17',
  );
  expect(await screen.findByText('Error ID: e-17')).toBeTruthy();
  // The component stack contains file positions, so only the component's name is compared.
  const stack = expect.stringContaining('Part');
  expect(captureException).toHaveBeenCalledExactlyOnceWith(new Error('Broken'), { react: { componentStack: stack } });
  await userEvent.click(screen.getByText('Reload'));
  expect(screen.getByText('All is well')).toBeTruthy();
});

test.each([
  [{ primaryButtonContent: 'Ok', secondaryButtonContent: 'Cancel' }, 'Ok'],
  [{ secondaryButtonContent: 'Cancel' }, 'Cancel'],
])('`ErrorWindow` focuses its first button: %o', (buttons, focused) => {
  show(<ErrorWindow {...buttons} />);
  // Also proves that a button without content is not rendered: the second case expects one button,
  // not two.
  expect(screen.getAllByRole('button')).toHaveLength(Object.keys(buttons).length);
  expect(document.activeElement?.textContent).toBe(focused);
});

test('`ErrorWindow` hides the request id until it is expanded, and copies it on click', async () => {
  // `setup` installs a clipboard stub, which the component writes to and the test reads from.
  const user = userEvent.setup();
  show(<ErrorWindow requestId="7f3a" />);
  expect(screen.queryByText('7f3a')).toBeNull();
  await user.click(screen.getByText('View Error Log'));
  await user.click(screen.getByText('7f3a'));
  expect(await navigator.clipboard.readText()).toBe('7f3a');
  await user.click(screen.getByText('Hide Error Log'));
  expect(screen.queryByText('7f3a')).toBeNull();
});
