/*
 * Checks the upsell step from the outside: suggestions are requested once, a long list brings a
 * second continue link, and the pharmacy dialog opens once per login. The first and last test use
 * services without the full shop, while the second opens the shop and navigates in it.
 */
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

test('product suggestions are fetched once', async () => {
  const { services } = startServices('/404', { profile: { config: SUGGESTS }, shopper: SHOPPER });
  const upsell = services.get(ManualUpsellService);
  // Sees each request made through `http`, so an unrelated one before the assertion would fail the
  // test too.
  const ask = vi.spyOn(services.http, 'request');
  const products = await upsell.getUpsellProducts();
  // `toBe` asks for the very same array, so a fresh reply with equal products would not pass.
  expect(await upsell.getUpsellProducts()).toBe(products);
  expect(ask).toHaveBeenCalledExactlyOnceWith(
    'GET',
    ['cart', 'manual_upsell'],
    expect.objectContaining({ query: { sort: services.config.defaultSort.loggedIn?.shop ?? 'score' } }),
  );
});

test('the new upsell page has a second continue button if the products need two rows', async () => {
  const { services } = openShop('/404', { profile: { config: SUGGESTS }, shopper: SHOPPER });
  await services.router.stateService.go('main.checkout.customUpsell');
  await screen.findByRole('heading', { name: 'NEED ANYTHING ELSE?' });
  const count = services.get(ManualUpsellService).manualUpsellProducts?.length ?? 0;
  // Makes sure that the test data needs two rows; a missing list counts as 0 and fails here.
  expect(count).toBeGreaterThan(4);
  const links = screen.getAllByRole('link', { name: 'Continue' });
  expect(links.map((link) => link.getAttribute('href'))).toEqual(Array(2).fill('/checkout/reservation/address'));
});

test('the dialog for pharmacy orders opens once after a login via the pharmacy', async () => {
  const { services } = startServices('/404', { profile: { config: { enableRxUpsellModal: true } }, shopper: SHOPPER });
  render(
    <ServicesContext value={services}>
      <ModalHost />
    </ServicesContext>,
  );
  const pharmacy = services.get(RxUpSellService);
  window.kovraLoaded = true;
  // No pharmacy login has been reported yet, so this resolves without a dialog.
  await pharmacy.open();
  pharmacy.fromRxSSO(true);
  // Not awaited yet, because the promise resolves only after the click below closes the dialog.
  const closed = pharmacy.open();
  fireEvent.click(await screen.findByRole('button', { name: 'Add Groceries to This Order' }));
  await closed;
  // The first opening used up the login. If a dialog opened again, this line would wait forever.
  await pharmacy.open();
  await waitFor(() => expect(services.modals.dialogs).toEqual([]));
});
