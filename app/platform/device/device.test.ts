/*
 * Checks the device layer against stubbed browser and shell globals: choice of layout, shell data,
 * plug-in calls and URL mapping. The layout tests change the surroundings and then dispatch
 * `resize`, because `MobileService` computes its layout only in the constructor and on that event.
 * Shell data arrives later, after `deviceready`, and is therefore polled for.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { startServices } from '../../testing';
import { AppRatePlugin, getCodePushLabel, SharePlugin } from './plugins';

const TABLET =
  'Mozilla/5.0 (iPad; CPU OS 18_0 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/18.0 Mobile/15E148 Safari/604.1';

/**
 * Call it only within a running test: `onTestFinished` ties the cleanup to that test.
 */
function stubGlobals(globals: Record<string, unknown>) {
  for (const [name, value] of Object.entries(globals)) vi.stubGlobal(name, value);
  onTestFinished(() => void vi.unstubAllGlobals());
}

const classes = () => [...document.body.classList].filter((name) => /^(mobile|desktop|native|not-native)$/.test(name));

test('`isMobile` depends on the device, not on the window width', () => {
  const { mobileService } = startServices('/', { phone: true }).services;
  expect([mobileService.isMobile, window.isMobile, mobileService.getMobileOs()]).toEqual([true, true, 'ios']);
  expect(classes().sort()).toEqual(['mobile', 'not-native']);

  const desktop = startServices('/').services;
  // Any media query now matches, as in a narrow window. That alone must not turn a desktop into a
  // phone; only with `mode: 'dev'` below does it count.
  stubGlobals({ matchMedia: () => ({ matches: true }) });
  window.dispatchEvent(new Event('resize'));
  expect([desktop.mobileService.isMobile, window.isMobile, desktop.mobileService.getMobileOs()]).toEqual([
    false,
    false,
    undefined,
  ]);
  expect(classes().sort()).toEqual(['desktop', 'not-native']);
  desktop.config.env = { ...desktop.config.env, mode: 'dev' };
  window.dispatchEvent(new Event('resize'));
  expect(desktop.mobileService.isMobile).toBe(true);
});

test('a tablet with the desktop layout has no viewport width', () => {
  // `updateLayout` skips a missing element silently, so the tag has to exist before the resize.
  document.head.innerHTML = '<meta id="viewport-meta" content="width=device-width">';
  const { config, mobileService } = startServices('/').services;
  config.mobileWeb = { phone: true, tablet: false };
  Object.defineProperty(navigator, 'userAgent', { configurable: true, value: TABLET });
  window.dispatchEvent(new Event('resize'));
  expect(mobileService.isMobile).toBe(false);
  expect(document.getElementById('viewport-meta')?.getAttribute('content')).toBe('');
});

test('`mobileService` reads app version and push id after `deviceready`', async () => {
  // Stubbed before the services start, since the `native` class is set in the constructor and
  // `deviceready` doesn't update it.
  stubGlobals({
    cordova: { getAppVersion: { getVersionNumber: async () => '7.1', getAppName: async () => 'Dunmore' } },
    UAirship: { getChannelID: (callback: (id: string) => void) => callback('channel') },
  });
  const { mobileService } = startServices('/').services;
  expect(mobileService.appVersion).toBeUndefined();
  document.dispatchEvent(new Event('deviceready'));
  await expect
    .poll(() => mobileService)
    .toMatchObject({
      isMobile: true,
      appVersion: '7.1',
      appName: 'Dunmore',
      UrbanAirshipChannelId: 'channel',
    });
  expect(classes().sort()).toEqual(['mobile', 'native']);
});

test('native plug-ins are called by name; missing ones reject', async () => {
  const share = vi.fn(async () => {});
  stubGlobals({
    Capacitor: {
      isNativePlatform: () => true,
      Plugins: { SharePlugin: { share }, CodePush: { getCurrentPackage: async () => null } },
    },
  });
  await SharePlugin.share({ title: 'List', content: 'Apples' });
  expect(share).toHaveBeenCalledWith({ title: 'List', content: 'Apples' });
  await expect(AppRatePlugin.promptForRating()).rejects.toThrow('AppRatePlugin');
  // The promise's `resolve` serves as the callback. A null package gives ''; a rejected plug-in
  // call would never call back, and the test would hang until its timeout.
  expect(await new Promise(getCodePushLabel)).toBe('');
});

// The first URL splits at '#' into the local file and '/shop/12', which is appended to `webUrl`.
// Without a fragment nothing is appended. '/shop/12' alone can't be parsed as a URL and comes back
// unchanged.
test.each([
  ['capacitor://localhost/index.html#/shop/12', 'https://shop.example/shop/12'],
  ['https://localhost/index.html', 'https://shop.example'],
  ['https://other.example/a#b', 'https://other.example/a#b'],
  ['/shop/12', '/shop/12'],
])('`toPublicWebUrl` maps %s to %s', (url, expected) => {
  stubGlobals({ cordova: {} });
  const { config, mobileService } = startServices('/').services;
  config.env = { ...config.env, webUrl: 'https://shop.example' };
  expect(mobileService.toPublicWebUrl(url)).toBe(expected);
});
