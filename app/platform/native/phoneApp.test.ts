import { expect, test, vi } from 'vitest';
import { holdPhone } from '../../../sandbox/phoneApp/testPhone';
import { startServices } from '../../testing';
import { MobileNativeHrefService } from './mobileNativeHrefService';
import { NativeMobileBrightnessService } from './nativeMobileBrightnessService';

async function openApp(settings?: Parameters<typeof holdPhone>[0], camera?: string) {
  const held = holdPhone(settings, camera);
  const { services, sandbox } = startServices('/', { phone: true, profile: 'app' });
  const page = () => services.getHistory().location.address;
  await expect.poll(() => services.router.globals.current.name).toBe('main.home');
  return { ...held, page, sandbox, services };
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
    await expect.poll(() => phone.asked.map(([name]) => name)).toContain('rating');
  },
  async brightness({ phone, services }) {
    await services.get(NativeMobileBrightnessService).enableFullBrightnessMode();
    expect(phone.brightness).toBe(1);
  },
  async browser({ services, windows }) {
    void services.get(MobileNativeHrefService).openAuthUrl('https://sign-in.example/');
    await expect.poll(() => windows).toHaveLength(1);
  },
  async updates({ phone }) {
    phone.newVersion = 'v2';
    phone.comeBack();
    await expect.poll(() => phone.asked).toContainEqual(['updates', 'v2']);
  },
  version: ({ services }) => expect.poll(() => services.mobileService.appVersion).toBe('7.1'),
  push: ({ services }) => expect.poll(() => services.mobileService.UrbanAirshipChannelId).toBe('phone-1'),
  storage: () => expect.poll(() => localStorage.getItem('phone/session-token')).toBeTruthy(),
};

const plugins = Object.keys(features);

/** Over three starts each plug-in is late, missing and failing once. */
test.each((['newer', 'older'] as const).flatMap((shell) => [0, 1, 2].map((turn) => [shell, turn] as const)))(
  '%s shell, start %i: late plug-ins work although others are missing or fail',
  async (shell, turn) => {
    vi.spyOn(console, 'error').mockImplementation(() => {});
    const troubles = (['late', 'missing', 'refuses'] as const).map((_, at, all) => all[(at + turn) % 3]);
    const trouble = Object.fromEntries(plugins.map((name, at) => [name, troubles[at % 3]]));
    const app = await openApp({ shell, os: shell === 'newer' ? 'ios' : 'android', trouble });
    for (const name of plugins) if (trouble[name] === 'late') await features[name]?.(app);
  },
);
