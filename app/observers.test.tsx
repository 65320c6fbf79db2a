import { waitFor } from '@testing-library/react';
import { configure } from 'mobx';
import { expect, onTestFinished, test, vi } from 'vitest';
import { openShop, type Shopper } from './testing';

const shopper: Shopper = { signedIn: true, storeId: 312, intent: 'pickup', cart: [{ id: 112, quantity: 2 }] };

/** Of a trace: the component that was being drawn, unless an observer drew it. */
function drawnBy(trace = '') {
  const lines = trace.split('\n');
  const drawing = lines.findIndex((line) => line.includes('renderWithHooks'));
  const own = lines.slice(0, Math.max(drawing, 0)).filter((line) => line.includes('/app/') && !line.includes('.test.'));
  const component = own.at(-1)?.trim().split(' ')[1];
  // A form's field is drawn by the library of forms, and again whenever its form is.
  return component === 'Object.render' ? undefined : component;
}

test.each(['/', '/search?search_term=apple', '/product/112/x', '/account/profile', '/checkout/v2/review', '/faq'])(
  'whatever draws with the shop’s state or texts follows them: %s',
  async (address) => {
    const found = new Set<string>();
    const { stackTraceLimit } = Error;
    Error.stackTraceLimit = 80;
    configure({ observableRequiresReaction: true });
    const warn = vi.spyOn(console, 'warn').mockImplementation((message) => {
      const component = String(message).includes('[mobx]') && drawnBy(new Error().stack);
      if (component) found.add(`${component} needs an observer: ${message}`);
    });
    onTestFinished(() => {
      warn.mockRestore();
      configure({ observableRequiresReaction: false });
      Error.stackTraceLimit = stackTraceLimit;
    });
    const { services } = openShop(address, { shopper, profile: 'inAppCheckout' });
    await waitFor(() => expect(document.querySelector('h1')).toBeTruthy());
    await waitFor(() => expect(services.rootScope.isAppLoading).toBe(false));
    await vi.dynamicImportSettled();
    expect([...found]).toEqual([]);
  },
);
