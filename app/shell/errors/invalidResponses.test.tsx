/*
 * Tests that catalog pages cope with bad or slow responses. In the first group each GET request
 * gets an unusable answer until the shopper retries, and in the second one request hangs while the
 * products must appear anyway. Both look for a text that comes from the response data, so an empty
 * page frame doesn't pass.
 */
import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { openShop } from '../../testing';
// Preloads the chunk, which may take longer than the test timeout on a slow machine.
import '../../components/shop/states/catalogPages';

/**
 * Functions rather than finished responses, because the body of a `Response` can be read just once
 * and many requests need one.
 */
const INVALID_RESPONSES: [what: string, respond: () => Response][] = [
  ['a captive portal page', () => new Response('<p>Sign in</p>', { headers: { 'content-type': 'text/html' } })],
  ['an empty body', () => new Response(null, { status: 204 })],
  ['an object without `items`', () => Response.json({})],
];

/** Pages with a text from their responses. */
const PAGES = [
  ['/', 'Soup Weather'],
  ['/shop/categories/10101', 'Honeycrisp Apples'],
  ['/shop/flyer', 'Golden Pineapple'],
  ['/search?search_term=milk', 'Whole Milk'],
  ['/product/101', 'Gala Apples'],
];

test.each(INVALID_RESPONSES)(
  'invalid responses (%s) show one error message per page, and a retry shows the page',
  async (_, respond) => {
    const { container, sandbox, services } = openShop('/404', { shopper: { intent: 'pickup', storeId: 312 } });
    // The shop starts with valid responses, so that the invalid ones affect the data of the pages
    // below and not the start.
    await waitFor(() => expect(services.router.globals.current.name).toBe('main.404'));
    for (const [url = '', content] of PAGES) {
      // Applies without a limit until `stopResponses` is called, so repeated attempts can't
      // succeed before the click on “Retry”.
      const stopResponses = sandbox.respondWith('GET *', respond, Number.POSITIVE_INFINITY);
      services.getHistory().push(url);
      const message = await screen.findByText('Connection lost...');
      expect(services.modals.dialogs).toHaveLength(1);
      stopResponses();
      fireEvent.click(within(message.closest('[role=dialog]') as HTMLElement).getByText('Retry'));
      await waitFor(() => expect(container.textContent).toContain(content));
    }
  },
);

test.each([
  ['GET /placements/:slot', '/shop/categories/10101', 'Honeycrisp Apples'],
  ['GET /placements/:slot', '/shop/flyer', 'Golden Pineapple'],
  ['GET /flyer/categories', '/shop/flyer', 'Golden Pineapple'],
  ['GET /flyer/preview', '/shop/flyer', 'Golden Pineapple'],
  ['GET /purchases', '/shop/purchases', 'Whole Milk'],
  ['GET /categories', '/search?search_term=milk', 'Whole Milk'],
])('a pending %s does not delay the products of %s', async (request, url, content) => {
  // Replaces just `setTimeout`, which lets each poll below move the clock by 200 ms. The delay of
  // 600,000 ms would take 3,000 polls, so the content must appear while the request is still
  // pending.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  onTestFinished(() => void vi.useRealTimers());
  const { container, sandbox } = openShop(url, { shopper: { signedIn: true, intent: 'pickup', storeId: 312 } });
  sandbox.delay(request, 600_000, Number.POSITIVE_INFINITY);
  const shown = () => {
    vi.advanceTimersByTime(200);
    return container.textContent;
  };
  await expect.poll(shown).toContain(content);
});
