/*
 * Follows a token to the hosted page by each route: a form posted in the browser, a
 * self-submitting page in the phone app's in-app browser, and a call to the native plugin. The
 * routes differ by the `Capacitor` global and the `nativeOneCartEnabled` setting, so the second
 * test changes that setting halfway. Form submission, browser opening and plugin calls are
 * replaced by mocks, which let the tests read what would have been sent.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { createServices } from '../../shell/start';
import { MobileNativeHrefService } from '../native/mobileNativeHrefService';
import { handOffToHostedPage } from './handOff';
import { OneCartService } from './oneCartService';

const PLACE = 'https://maker.example/checkout/17';
/**
 * Only the middle part is decoded. The 23 at the end of `destination` becomes `orderId`, as the 17
 * at the end of `PLACE` becomes `userId`.
 */
const TOKEN = `a.${btoa(JSON.stringify({ destination: '/orders/23' }))}.c`;

test('in a browser the token is posted from a form; an invalid URL is rejected', async () => {
  const submit = vi.spyOn(HTMLFormElement.prototype, 'submit').mockReturnValue();
  onTestFinished(() => submit.mockRestore());
  const services = createServices();
  const closed = vi.fn();
  services.rootScope.on('sideCart', closed);
  await expect(services.get(OneCartService).redirectToPBT('')).rejects.toThrow('Location is required');
  await expect(handOffToHostedPage(services, 'javascript://maker.example/%0aalert(1)')).rejects.toThrow('Location');
  expect(submit).not.toHaveBeenCalled();
  const form = (await handOffToHostedPage(services, PLACE, TOKEN)) as HTMLFormElement;
  expect([form.action, form.method, ...new FormData(form)]).toEqual([PLACE, 'post', ['auth_token', TOKEN]]);
  expect(submit).toHaveBeenCalledOnce();
  expect(closed).toHaveBeenCalledExactlyOnceWith('close');
  // Requests during the redirect would be aborted and counted as lost.
  const fetch = vi.spyOn(services.http, 'request');
  await services.get(OneCartService).redirectToPBT(PLACE, TOKEN);
  expect(fetch).not.toHaveBeenCalled();
});

test('the phone app opens its native page, or else a page that submits the token', async () => {
  const plugin = { showOrderStatus: vi.fn(), showCheckout: vi.fn() };
  const shell = {
    isNativePlatform: () => true,
    isPluginAvailable: () => true,
    Plugins: { NativeBridgePlugin: plugin },
  };
  // Makes the runtime look native. It is removed afterwards, or later tests would leave the
  // browser route.
  Object.assign(window, { Capacitor: shell });
  onTestFinished(() => void Reflect.deleteProperty(window, 'Capacitor'));
  const services = createServices();
  const open = vi.spyOn(services.get(MobileNativeHrefService), 'openAuthUrl').mockResolvedValue();

  await handOffToHostedPage(services, `${PLACE}?a="><script>`, TOKEN, { action: 'orderStatus' });
  // Base64 has no commas, so the part after the first comma is the whole encoded page.
  const page = new DOMParser().parseFromString(atob(open.mock.calls[0]?.[0].split(',')[1] ?? ''), 'text/html');
  const form = page.getElementById('orderStatusForm') as HTMLFormElement;
  expect([form.getAttribute('action'), form.method]).toEqual([`${PLACE}?a="><script>`, 'post']);
  expect(page.getElementById('orderStatusForm_token')).toMatchObject({ name: 'auth_token', value: TOKEN });
  // The one script is the page's own; the `<script>` in the location has stayed attribute text.
  expect(page.scripts).toHaveLength(1);

  services.config.oneCart = { ...services.config.oneCart, nativeOneCartEnabled: true };
  await handOffToHostedPage(services, PLACE, TOKEN, { action: 'orderStatus' });
  expect(plugin.showOrderStatus).toHaveBeenCalledWith({ location: PLACE, token: TOKEN, userId: '17', orderId: '23' });
  // Still the one call from before the setting changed: the native page replaces the in-app
  // browser.
  expect(open).toHaveBeenCalledOnce();
});
