import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { ModalHost } from '../../../shared/modals/ModalHost';
import { ServicesContext } from '../../../shell/services';
import { openShop, type Shopper, startServices } from '../../../testing';
import { ManualUpsellService } from './manualUpsellService';
import { RxUpSellService } from './rxUpSellService';

const SUGGESTS = {
  oneCart: { enabled: false },
  enableCheckoutManualUpsell: true,
  newCheckoutFlow: { upsellPage: { enabled: true } },
};
const SHOPPER = {
  intent: 'pickup',
  signedIn: 'noah',
  cart: [{ id: 1204, quantity: 1 }],
} satisfies Shopper;

test('suggestions are asked for once, in the shopper’s order, and anew when they must', async () => {
  const { sandbox, services } = startServices('/404', { profile: { config: SUGGESTS }, shopper: SHOPPER });
  const upsell = services.get(ManualUpsellService);
  const ask = vi.spyOn(services.http, 'request');
  const products = await upsell.getUpsellProducts();
  expect(await upsell.getUpsellProducts()).toBe(products);
  expect(ask).toHaveBeenCalledExactlyOnceWith(
    'GET',
    ['cart', 'manual_upsell'],
    expect.objectContaining({ query: { sort: services.config.defaultSort.loggedIn?.shop ?? 'score' } }),
  );
  sandbox.fail('GET /cart/manual_upsell', 502);
  expect(await upsell.getUpsellProducts(true)).toEqual([]);
});

test('the newer page for suggestions leads on from its end, and from its top when it is long', async () => {
  const { services } = openShop('/404', { profile: { config: SUGGESTS }, shopper: SHOPPER });
  await services.router.stateService.go('main.checkout.customUpsell');
  await screen.findByRole('heading', { name: 'NEED ANYTHING ELSE?' });
  const count = services.get(ManualUpsellService).manualUpsellProducts?.length ?? 0;
  expect(count).toBeGreaterThan(4);
  const ways = screen.getAllByRole('link', { name: 'Continue' });
  expect(ways.map((link) => link.getAttribute('href'))).toEqual(Array(2).fill('/checkout/reservation/address'));
});

test('who comes from the pharmacy is offered groceries once, and nobody else', async () => {
  const { services } = startServices('/404', { profile: { config: { enableRxUpsellModal: true } }, shopper: SHOPPER });
  render(
    <ServicesContext value={services}>
      <ModalHost />
    </ServicesContext>,
  );
  const pharmacy = services.get(RxUpSellService);
  window.kovraLoaded = true;
  await pharmacy.open();
  pharmacy.fromRxSSO(true);
  const answered = pharmacy.open();
  fireEvent.click(await screen.findByRole('button', { name: 'Add Groceries to This Order' }));
  await answered;
  await pharmacy.open();
  await waitFor(() => expect(services.modals.dialogs).toEqual([]));
});
