/*
 * Opens several pages while MobX warns about observables that are read outside a reaction, and
 * fails if a component caused such a warning. A replacement for `console.warn` finds the component
 * in the stack trace.
 */
import { waitFor } from '@testing-library/react';
import { configure } from 'mobx';
import { expect, onTestFinished, test, vi } from 'vitest';
import { openShop, type Shopper } from './testing';

const shopper: Shopper = { signedIn: true, storeId: 312, intent: 'pickup', cart: [{ id: 112, quantity: 2 }] };

/** Returns the component that was rendering, from a stack trace; `undefined` inside an observer. */
function findComponent(trace = '') {
  const lines = trace.split('\n');
  const renderIndex = lines.findIndex((line) => line.includes('renderWithHooks'));
  // Frames before `renderWithHooks` were called during the render. If that frame is missing, -1
  // becomes 0 and no line is left.
  const appLines = lines
    .slice(0, Math.max(renderIndex, 0))
    .filter((line) => line.includes('/app/') && !line.includes('.test.'));
  // The last of these frames is the outermost, so it is the component and not a helper that it
  // called. `at Price (...)` gives `Price`.
  const component = appLines.at(-1)?.trim().split(' ')[1];
  // Form fields are rendered by the form library, which updates them itself.
  return component === 'Object.render' ? undefined : component;
}

test.each(['/', '/search?search_term=apple', '/product/112/x', '/account/profile', '/checkout/v2/review', '/faq'])(
  'components that read observable state or texts are observers: %s',
  async (url) => {
    const found = new Set<string>();
    const { stackTraceLimit } = Error;
    // V8 records ten frames by default, which could end before `renderWithHooks`.
    Error.stackTraceLimit = 80;
    configure({ observableRequiresReaction: true });
    const warn = vi.spyOn(console, 'warn').mockImplementation((message) => {
      const component = String(message).includes('[mobx]') && findComponent(new Error().stack);
      if (component) found.add(`${component} needs an observer: ${message}`);
    });
    onTestFinished(() => {
      warn.mockRestore();
      configure({ observableRequiresReaction: false });
      Error.stackTraceLimit = stackTraceLimit;
    });
    const { services } = openShop(url, { shopper, profile: 'inAppCheckout' });
    await waitFor(() => expect(document.querySelector('h1')).toBeTruthy());
    await waitFor(() => expect(services.rootScope.isAppLoading).toBe(false));
    await vi.dynamicImportSettled();
    expect([...found]).toEqual([]);
  },
);
