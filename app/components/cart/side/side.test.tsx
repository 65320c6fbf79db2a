import { screen, waitFor, within } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { CartItem } from '../../../shared/records/cart';
import type { StoreProduct } from '../../../shared/records/product';
import { createServices } from '../../../shell/start';
import { openShop } from '../../../testing';
import { handOffToHostedPage } from './handOff';
import { OneCartService } from './oneCartService';
import { getMinCartAlertMessage, goToCheckout } from './sideCartCheckout';

const PLACE = 'https://maker.example/checkout/17';
const TOKEN = `a.${btoa(JSON.stringify({ destination: '/orders/23' }))}.c`;

/** Services with a cart of the test's own. */
function withCart(items: Partial<CartItem>[], total: string, config: object = {}) {
  window.__KOVRA_FRONTEND_CONFIG__ = config as never;
  const services = createServices();
  services.cartService.currentEnterpriseService = services.cartStoreService;
  services.cartStoreService.take({ id: 1, items, pre_discount_product_total: total, product_total: total } as never);
  return services;
}

test('a browser posts the token from a form, and without an address nothing is sent', async () => {
  const submit = vi.spyOn(HTMLFormElement.prototype, 'submit').mockReturnValue();
  onTestFinished(() => submit.mockRestore());
  const services = createServices();
  const closed = vi.fn();
  services.rootScope.on('sideCart', closed);
  await expect(services.get(OneCartService).redirectToPBT('')).rejects.toThrow('Location is required');
  expect(submit).not.toHaveBeenCalled();
  const form = (await handOffToHostedPage(services, PLACE, TOKEN)) as HTMLFormElement;
  expect([form.action, form.method, ...new FormData(form)]).toEqual([PLACE, 'post', ['auth_token', TOKEN]]);
  expect(submit).toHaveBeenCalledOnce();
  expect(closed).toHaveBeenCalledExactlyOnceWith('close');
});

test('the phone app shows its own pages, or a page that sends the token on', async () => {
  const plugin = { showOrderStatus: vi.fn(), showCheckout: vi.fn() };
  const shell = {
    isNativePlatform: () => true,
    isPluginAvailable: () => true,
    Plugins: { NativeBridgePlugin: plugin },
  };
  Object.assign(window, { Capacitor: shell });
  onTestFinished(() => void Reflect.deleteProperty(window, 'Capacitor'));
  const services = createServices();
  const open = vi.spyOn(services.mobileNativeHrefService, 'openAuthUrl').mockResolvedValue();

  await handOffToHostedPage(services, `${PLACE}?a="><script>`, TOKEN, { action: 'orderStatus' });
  const page = new DOMParser().parseFromString(atob(open.mock.calls[0]?.[0].split(',')[1] ?? ''), 'text/html');
  const form = page.getElementById('orderStatusForm') as HTMLFormElement;
  expect([form.getAttribute('action'), form.method]).toEqual([`${PLACE}?a="><script>`, 'post']);
  expect(page.getElementById('orderStatusForm_token')).toMatchObject({ name: 'auth_token', value: TOKEN });
  expect(page.scripts).toHaveLength(1);

  services.config.oneCart = { ...services.config.oneCart, nativeOneCartEnabled: true };
  await handOffToHostedPage(services, PLACE, TOKEN, { action: 'orderStatus' });
  expect(plugin.showOrderStatus).toHaveBeenCalledWith({ location: PLACE, token: TOKEN, userId: '17', orderId: '23' });
  expect(open).toHaveBeenCalledOnce();
});

const peas = { id: 1, quantity: 1, item_type: 'store_product', store_product: { id: 1 } as StoreProduct } as const;
const ebtPeas = { ...peas, store_product: { id: 1, usa_snap_eligible: true } as StoreProduct };

test.each<[string, Partial<CartItem>, string, boolean, string | undefined]>([
  ['below it', peas, '6.00', false, 'Add at least <b>$4.00</b> to reach the order minimum of <b>$10.00</b>'],
  ['reached', peas, '10.00', false, undefined],
  ['an EBT card for an EBT item', ebtPeas, '6.00', true, undefined],
  ['an EBT card for other items', peas, '6.00', true, expect.stringContaining('$4.00')],
  ['a prescription', { ...peas, item_type: 'rx_product' }, '6.00', false, undefined],
])('what is missing to the minimum: %s', async (_, item, total, hasCard, message) => {
  const services = withCart([item], total);
  services.ebtCardService.userHasEbtCard = hasCard;
  expect(getMinCartAlertMessage(services)).toEqual(message);
});

test('what the server has not taken yet goes to the checkout as well, or nobody goes', async () => {
  const { sandbox, services } = openShop('/no-such-page', { shopper: { intent: 'pickup', signedIn: true } });
  const { cartService } = services;
  await waitFor(() => expect(cartService.cart).toBeTruthy());
  const handOver = vi.fn().mockResolvedValue(undefined);
  services.get(OneCartService).redirectToPBT = handOver;
  const apple = await services.rest<StoreProduct>('GET', ['store_products', 101]);
  sandbox.fail('PUT /cart', 500, 2);
  await cartService.addItem(apple);
  await goToCheckout(services);
  expect(handOver).not.toHaveBeenCalled();
  await goToCheckout(services);
  expect(handOver).toHaveBeenCalledExactlyOnceWith(
    expect.stringContaining('/checkout/'),
    expect.any(String),
    'checkout',
  );
  expect(await services.httpRequest('GET', ['cart'])).toMatchObject({ items: [{ id: 101, quantity: 1 }] });

  handOver.mockRejectedValue(new TypeError('Failed to fetch dynamically imported module'));
  void goToCheckout(services);
  await screen.findByText('Failed to load module.');
});

test('without the hosted checkout a line asks before it goes', async () => {
  const { services } = openShop('/no-such-page', {
    profile: 'inAppCheckout',
    shopper: { intent: 'pickup', cart: [{ id: 101, quantity: 1 }] },
  });
  const panel = within(await screen.findByRole('region', { name: 'Cart' }));
  await userEvent.click(await panel.findByRole('button', { name: 'Remove item' }));
  await userEvent.click(panel.getByRole('button', { name: 'Cancel' }));
  await waitFor(() => expect(panel.getByRole('button', { name: 'Remove item' })).toBe(document.activeElement));
  expect(services.cartService.countItems()).toBe(1);
  await userEvent.click(panel.getByRole('button', { name: 'Remove Gala Apples from my cart' }));
  await userEvent.click(panel.getByRole('button', { name: 'Remove' }));
  expect(services.cartService.countItems()).toBe(0);
});

test('the list for the store takes free texts, ticks and another order', async () => {
  const { services } = openShop('/side-cart', {
    profile: { config: { disableAisles: false } } as never,
    phone: true,
    shopper: { intent: 'instore', cart: [] },
  });
  await userEvent.click(await screen.findByRole('button', { name: 'Add a custom item...' }));
  await userEvent.type(screen.getByRole('textbox', { name: 'Type in an item' }), 'Candles{Enter}');
  await userEvent.click(await screen.findByRole('checkbox', { name: 'Candles' }));
  await userEvent.click(screen.getByRole('button', { name: 'Open modal for cart actions' }));
  const menu = within(screen.getByRole('dialog', { name: 'Cart Actions' }));
  expect(menu.getAllByRole('listitem').map(({ textContent }) => textContent)).toEqual([
    'Sort By: Department',
    'Empty List',
    'Uncheck All Items',
    'Delete Checked Items (1)',
  ]);
  await userEvent.click(menu.getByRole('button', { name: 'Uncheck All Items' }));
  await waitFor(() => expect(services.cartService.getCheckedItemsCount()).toBe(0));
});
