/*
 * Starts the whole app on a simulated phone whose plug-ins are partly late, missing or failing,
 * and checks that the late ones still work. `features` maps each plug-in's name to a check of
 * something visible that depends on it. The same names are the keys of the simulated faults, so a
 * new plug-in needs only an entry there. Each run shares one app among its checks, which run one
 * after the other.
 */
import { expect, test, vi } from 'vitest';
import { simulatePhone } from '../../../sandbox/phoneApp/testPhone';
import { startServices } from '../../testing';
import { MobileNativeHrefService } from './mobileNativeHrefService';
import { NativeMobileBrightnessService } from './nativeMobileBrightnessService';

async function openApp(settings?: Parameters<typeof simulatePhone>[0], camera?: string) {
  const phoneApp = simulatePhone(settings, camera);
  const { services, sandbox } = startServices('/', { phone: true, profile: 'app' });
  // A function, because the location changes during a test.
  const page = () => services.getHistory().location.url;
  // Waits for the home page, so that the first navigation can't interfere with a check.
  await expect.poll(() => services.router.globals.current.name).toBe('main.home');
  return { ...phoneApp, page, sandbox, services };
}

type App = Awaited<ReturnType<typeof openApp>>;

/** Checks one feature per plug-in. */
const features: Record<string, (app: App) => Promise<unknown>> = {
  async links({ page, phone }) {
    phone.openLink('https://anywhere.example/faq');
    await expect.poll(() => page()).toBe('/faq');
  },
  async scanner({ page, services }) {
    await services.barcodeScanner.search();
    await expect.poll(() => page()).toMatch('/product/175');
  },
  async rating({ phone, services }) {
    await services.rateApp.promptAppReview();
    await expect.poll(() => phone.pluginCalls.map(([name]) => name)).toContain('rating');
  },
  async brightness({ phone, services }) {
    await services.get(NativeMobileBrightnessService).enableFullBrightnessMode();
    expect(phone.brightness).toBe(1);
  },
  async browser({ services, windows }) {
    // Not awaited: the check is only that a window opens.
    void services.get(MobileNativeHrefService).openAuthUrl('https://sign-in.example/');
    await expect.poll(() => windows).toHaveLength(1);
  },
  async updates({ phone }) {
    phone.newVersion = 'v2';
    phone.resume();
    await expect.poll(() => phone.pluginCalls).toContainEqual(['updates', 'v2']);
  },
  version: ({ services }) => expect.poll(() => services.mobileService.appVersion).toBe('7.1'),
  push: ({ services }) => expect.poll(() => services.mobileService.UrbanAirshipChannelId).toBe('phone-1'),
  storage: () => expect.poll(() => localStorage.getItem('phone/session-token')).toBeTruthy(),
};

/**
 * The order of the keys decides which plug-ins share a fault: positions 0, 3 and 6 get the same
 * one.
 */
const plugins = Object.keys(features);

/** Over three starts each plug-in is late, missing and failing once. */
test.each((['newer', 'older'] as const).flatMap((shell) => [0, 1, 2].map((turn) => [shell, turn] as const)))(
  '%s shell, start %i: late plug-ins work although others are missing or fail',
  async (shell, turn) => {
    // The missing and failing plug-ins may log errors, which are expected here.
    vi.spyOn(console, 'error').mockImplementation(() => {});
    // Rotates the list by `turn`: start 0 gives late, missing, fails, and start 1 gives missing,
    // fails, late. So links, brightness and version are late in start 0, and rating, updates and
    // storage in start 1.
    const faults = (['late', 'missing', 'fails'] as const).map((_, index, all) => all[(index + turn) % 3]);
    const pluginFaults = Object.fromEntries(plugins.map((name, index) => [name, faults[index % 3]]));
    const app = await openApp({ shell, os: shell === 'newer' ? 'ios' : 'android', pluginFaults });
    for (const name of plugins) if (pluginFaults[name] === 'late') await features[name]?.(app);
  },
);
