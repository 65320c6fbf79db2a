/*
 * Starts the services, partly on a simulated phone, and checks that links and messages from
 * outside lead to the right page. The results are read from the history, the router's transitions
 * and the messages that a host receives. Navigation is asynchronous, so the tests poll for a
 * result before they take the next step.
 */
import { reaction } from 'mobx';
import { expect, onTestFinished, test, vi } from 'vitest';
import { simulatePhone } from '../../../sandbox/phoneApp/testPhone';
import { startServices } from '../../testing';
import { EventType } from '../comm/eventType';
import { KovraComm } from '../comm/kovraComm';
import { toShopRoute } from './toShopRoute';
import { UniversalLinksService } from './universalLinksService';

// A hash that holds a route or a query replaces the path, whereas an anchor such as `#top` is
// dropped. The host plays no part in the result.
test.each([
  ['https://shop.example/#/shop/12?x=1', '/shop/12?x=1'],
  ['https://elsewhere.example/shop/12?x=1#top', '/shop/12?x=1'],
  ['https://shop.example/index.html#?store_id=2', '/?store_id=2'],
  ['https://shop.example//faq', '/faq'],
])('`toShopRoute` converts %s to %s', (link, page) => {
  expect(toShopRoute(new URL(link))).toBe(page);
});

test.each([
  ['ios', 'newer'],
  ['android', 'newer'],
  ['ios', 'older'],
] as const)('a deep link opens its page in the closed and in the running app (%s, %s shell)', async (os, shell) => {
  // The link is set before the services start, which covers the app that was closed.
  const { phone } = simulatePhone({ os, shell, link: 'https://mails.example/faq' });
  const attributionLinkDomain = 'short.example';
  const { services } = startServices('/', { phone: true, profile: { config: { attributionLinkDomain } } });
  const visited: string[] = [];
  // A reaction skips the initial value, so `visited` lists only locations reached from here on.
  reaction(
    () => services.getHistory().location,
    ({ url }) => void visited.push(url),
  );
  await expect.poll(() => visited.at(-1)).toBe('/faq');
  phone.openMessage('https://shop.example/privacy?a=%20b');
  await expect.poll(() => visited.at(-1)).toBe('/privacy?a=%20b');
  // Handled by the plug-in of the attribution service.
  phone.openLink('https://short.example/terms');
  const report = vi.spyOn(services.errorReporting, 'captureException');
  services.get(UniversalLinksService).handleLink({ url: 'no link' });
  expect(report).toHaveBeenCalledOnce();
  // This valid link comes last on purpose: had the short link or the broken one navigated, its
  // page would stand between the two expected entries.
  phone.openLink('https://shop.example/terms?last=1');
  await expect.poll(() => visited.slice(-2)).toEqual(['/privacy?a=%20b', '/terms?last=1']);
});

test.each(['main.home', 'main.account.orderHistory'])(
  'closing the hosted order page that a link opened at %s shows the refreshed order history',
  async (from) => {
    const { phone, windows } = simulatePhone({ pluginFaults: { storage: 'missing' } });
    const { services } = startServices('/', { phone: true, shopper: { signedIn: true, intent: 'pickup' } });
    const { globals, stateService, transitionService } = services.router;
    // Waits for the start page, so that `from` is where the link finds the shopper.
    await expect.poll(() => globals.current.name).toBe('main.home');
    await stateService.go(from);
    phone.openLink('https://shop.example/account/order-history/order/7005');
    await expect.poll(() => windows.length).toBe(1);
    const onHistoryShown = vi.fn();
    // Registered only after the window has opened: in the second case the shopper is already on
    // the order history, and the earlier transition to it must not count.
    transitionService.onSuccess({ to: 'main.account.orderHistory' }, onHistoryShown);
    windows[0]?.close();
    await expect.poll(() => onHistoryShown).toHaveBeenCalledOnce();
    // Showing the history must not open the order a second time.
    expect(windows).toHaveLength(1);
  },
);

test('host pages can navigate the storefront and get its location changes', async () => {
  const { services } = startServices('/', { shopper: { intent: 'pickup' } });
  const { getHistory, kovraCommService, rootScope, router } = services;
  await expect.poll(() => router.globals.current.name).toBe('main.home');
  const host = new KovraComm();
  onTestFinished(() => host.destroy());
  const received: unknown[] = [];
  host.listen(EventType.LOCATIONCHANGE, ({ data }) => received.push(data.payload));
  rootScope.on('sideCart', (event) => received.push(event));
  const origin = window.location.origin;
  // Only the path of the URL is used: the storefront stays on its own origin, as `new_url` shows
  // below.
  host.send({ eventType: EventType.NAVIGATETOURL, payload: { url: 'https://elsewhere.example/faq' } });
  await expect
    .poll(() => received)
    .toEqual([{ old_url: `${origin}/`, new_url: `${origin}/faq`, platform: 'mobile-app' }]);
  expect(getHistory().location.pathname).toBe('/faq');
  kovraCommService.send({ eventType: EventType.OPENSIDECART });
  await expect.poll(() => received.at(-1)).toBe('open');
});
