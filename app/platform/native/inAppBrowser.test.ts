import { expect, onTestFinished, test, vi } from 'vitest';
import { simulatePhone, WEB_SHOP } from '../../../sandbox/phoneApp/testPhone';
import type { ConfigLayer } from '../../shell/config/config';
import { startServices } from '../../testing';
import { EventType } from '../comm/eventType';
import { checkoutExitScript } from './checkoutExitScript';
import { InAppBrowserService } from './inAppBrowserService';
import { hasLocationUrlChanged } from './inAppUrls';
import { pageOpen } from './openWindow';

const SITE = 'https://www.dunmore.example';
const config: ConfigLayer = {
  mobileWhitelistedDomains: ['www.dunmore.example'],
  mobileSystemBrowserDomains: ['maps.example'],
  mobileOpenExternalWithSystem: false,
};

async function openApp(more: ConfigLayer = {}, phone?: Parameters<typeof simulatePhone>[0]) {
  const { windows } = simulatePhone(phone);
  const { services } = startServices('/', { phone: true, profile: { config: { ...config, ...more } } });
  await expect.poll(() => services.router.globals.current.name).toBe('main.home');
  await expect.poll(() => window.open).not.toBe(pageOpen);
  const browser = services.get(InAppBrowserService);
  onTestFinished(() => browser.removeListeners());
  const navigatedTo: unknown[] = [];
  services.kovraCommService.listen(EventType.NAVIGATETOURL, ({ data }) => navigatedTo.push(data.payload?.url));
  const latest = () => expect.poll(() => windows.at(-1)?.url);
  return { browser, latest, services, navigatedTo, windows };
}

test('links open in the app, the system browser or the storefront, depending on their host', async () => {
  const { latest, services, navigatedTo, windows } = await openApp();
  const press = (href: string) => {
    const link = Object.assign(document.createElement('a'), { href });
    link.append(document.createElement('b'));
    document.body.append(link);
    const event = new MouseEvent('click', { bubbles: true, cancelable: true });
    link.firstChild?.dispatchEvent(event);
    return event.defaultPrevented;
  };
  for (const [href, url, target] of [
    [`${SITE}/farms?a=1`, `${SITE}/farms?a=1&wait_for_ready_key=true&in_app_browser=true`, 'cms'],
    ['//maps.example/', 'https://maps.example/', '_system'],
    ['https://other.example/', 'https://other.example/', 'other'],
    ['/files/flyer.pdf', `${WEB_SHOP}/files/flyer.pdf`, '_system'],
  ] as const) {
    expect(press(href)).toBe(true);
    await latest().toBe(url);
    expect(windows.at(-1)?.target).toBe(target);
  }
  const opened = windows.length;
  expect(press(`${WEB_SHOP}/product/12?tab=1`)).toBe(true);
  await expect.poll(() => navigatedTo).toEqual(['/product/12?tab=1']);
  expect(press('#/faq')).toBe(false);
  await expect.poll(() => services.router.globals.current.name).toBe('main.faq');
  expect(windows).toHaveLength(opened);
  window.open('https://other.example/2');
  await latest().toBe('https://other.example/2');
});

test.each([
  [
    'returns to the storefront',
    `${WEB_SHOP}/social-redirect/dunmore_idp?error=no`,
    '/social-redirect/dunmore_idp?error=no',
  ],
  ['is closed by the shopper', undefined, '/'],
])('a login page that %s navigates to its page, or the home page', async (_, url, expected) => {
  const { browser, navigatedTo, windows } = await openApp();
  const onCancel = vi.fn();
  browser.openAuthUrl('https://sign-in.example/').catch(onCancel);
  await expect.poll(() => windows).toHaveLength(1);
  expect(windows[0]?.features).toContain('closebuttoncaption=Cancel');
  windows[0]?.emit('loadstart', 'https://sign-in.example/');
  if (url) windows[0]?.emit('loadstart', url);
  else windows[0]?.close();
  await expect.poll(() => navigatedTo).toEqual([expected]);
  expect(windows[0]?.isOpen).toBe(false);
  expect(onCancel).toHaveBeenCalledTimes(url ? 0 : 1);
});

test('`openAuthUrl` shows an error and rejects if no window opens', async () => {
  const { browser, services } = await openApp({}, { pluginFaults: { browser: 'missing' } });
  const tell = vi.spyOn(services.errorModalService, 'open');
  await expect(browser.openAuthUrl('https://sign-in.example/')).rejects.toThrow();
  await expect.poll(() => tell.mock.calls).toEqual([['Something went wrong...', 'Ok']]);
});

test('a navigation closes the open login page', async () => {
  const { browser, services, navigatedTo, windows } = await openApp();
  void browser.openAuthUrl('https://sign-in.example/');
  await expect.poll(() => windows).toHaveLength(1);
  services.getHistory().push('/faq');
  await expect.poll(() => windows[0]?.isOpen).toBe(false);
  services.kovraCommService.send({ eventType: EventType.NAVIGATETOURL, payload: { url: '/faq' } });
  await expect.poll(() => navigatedTo).toEqual(['/faq']);
});

test('the redirect to the offline page keeps the in-app window open', async () => {
  const { browser, services, windows } = await openApp();
  void browser.openAuthUrl('https://sign-in.example/');
  await expect.poll(() => windows).toHaveLength(1);
  const { kovraCommService, offline, router } = services;
  const received = vi.fn();
  kovraCommService.listen(EventType.LOCATIONCHANGE, received);
  offline.goOffline();
  await expect.poll(() => received).toHaveBeenCalled();
  expect([router.globals.current.name, windows[0]?.isOpen]).toEqual(['offline', true]);
  offline.goOnline();
  await router.stateService.go('main.faq');
  await expect.poll(() => windows[0]?.isOpen).toBe(false);
});

test('the session token is shared only with the web shop and the retailer’s web site', async () => {
  const url = `${SITE}/session`;
  const { browser, latest, services, windows } = await openApp({
    dotComModule: { enable: true, url: SITE, sessionSetUrl: url },
  });
  const token = await services.sessionToken.getToken();
  await latest().toBe(url);
  const [hidden] = windows;
  let script = '';
  if (hidden)
    hidden.runScript = (code) => {
      script = code;
      return true;
    };
  hidden?.emit('loadstop');
  expect(hidden?.isOpen).toBe(false);
  // The web site may have redirected the window to another host.
  const runAt = (host: string) => {
    const stored: Record<string, string> = {};
    const localStorage = { setItem: (key: string, value: string) => Object.assign(stored, { [key]: value }) };
    new Function('location', 'localStorage', script)({ host }, localStorage);
    return stored;
  };
  expect(runAt('elsewhere.example')).toEqual({});
  expect(runAt('www.dunmore.example')).toMatchObject({
    kovra_user_session: JSON.stringify({ sessionToken: token }),
    _kov_is_ready: 'true',
  });

  await browser.openPlatformPath('//elsewhere.example/');
  expect(windows).toHaveLength(1);
  await browser.openPlatformPath('#/checkout?type=grocery');
  await latest().toBe(`${WEB_SHOP}/checkout?type=grocery&session-token=${token}&private=true`);

  // Tokens are only read from the retailer's web site.
  await browser.openCmsUrl(`${SITE}/farms`);
  const site = windows.at(-1);
  for (const [pageUrl, theirs, expected] of [
    ['https://elsewhere.example/', 'theirs', token],
    [`${SITE}/farms`, 'theirs', 'theirs'],
    // The token that was synced before: it may be outdated.
    [`${SITE}/farms`, token, 'theirs'],
  ]) {
    if (site) site.runScript = () => [pageUrl, JSON.stringify({ sessionToken: theirs })];
    site?.emit('loadstop');
    expect(await services.sessionToken.getToken()).toBe(expected);
  }
  const reload = vi.spyOn(services.auth, 'reloadIfUserChanged').mockResolvedValue();
  site?.emit('exit');
  await expect.poll(() => reload).toHaveBeenCalled();
});

test('`checkoutExitScript` reloads the page outside the checkout, not on the confirmation page', () => {
  const { services } = startServices();
  const reload = vi.fn();
  let goTo = (_: object) => {};
  class Bus {
    listen(_: string, listener: typeof goTo) {
      goTo = listener;
    }
  }
  const page = {
    setTimeout: (run: () => void) => run(),
    window: { KovraComm: Bus },
    KovraComm: Bus,
    location: { reload },
  };
  new Function(...Object.keys(page), checkoutExitScript(services.router))(...Object.values(page));
  const reloads = ['/checkout/v2/cart', '/checkout/payment', '/checkout/confirmation/12?a=1', '/faq'].map((path) => {
    goTo({ data: { payload: { new_url: `${WEB_SHOP}${path}` } } });
    return reload.mock.calls.length;
  });
  expect(reloads).toEqual([0, 0, 0, 1]);
});

test('a late `exit` event of a replaced window does not affect the current one', async () => {
  const { browser, windows } = await openApp();
  await browser.openCmsUrl(`${SITE}/a`);
  const [first] = windows;
  vi.spyOn(first as { close(): void }, 'close').mockImplementation(() => {});
  await browser.openCmsUrl(`${SITE}/b`);
  first?.emit('exit');
  await browser.openCmsUrl(`${SITE}/c`);
  expect(windows.map(({ isOpen }) => isOpen)).toEqual([true, false, true]);
});

test.each([
  [`${SITE}/a`, `${SITE}/a#/`, false],
  [SITE, `${SITE}/`, false],
  [`${SITE}/a?b=1`, `${SITE}/a`, true],
  [`${SITE}/a`, `${SITE}/b`, true],
  [undefined, SITE, true],
  [undefined, undefined, false],
])('`hasLocationUrlChanged` from %s to %s is %s', (before, after, expected) => {
  expect(hasLocationUrlChanged(before, after)).toBe(expected);
  expect(hasLocationUrlChanged(after, before)).toBe(expected);
});
