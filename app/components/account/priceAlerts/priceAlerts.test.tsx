/*
 * Runs the price alert button and the price alerts page against a sandboxed server. The button
 * tests start the services and render the button alone within a `ServicesContext`, while the page
 * tests open the whole shop. Answers of the server are changed per test through `sandbox`, and
 * results are read from accessible names, focus and analytics calls.
 */
import { act, render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { StoreProduct } from '../../../shared/records/product';
import { ServicesContext } from '../../../shell/services';
import { openShop, startServices } from '../../../testing';
import { useCurrentPriceAlert } from '../../product/details/useCurrentPriceAlert';
import { PriceAlertButton } from './PriceAlertButton';

const profile = { config: { disablePriceAlerts: false } };
const shopper = { signedIn: true, storeId: 312 };
/**
 * Passes the product through the hook, because the `product` prop itself stays the same object for
 * the whole test.
 */
const CurrentPriceAlertButton = ({ product }: { product: StoreProduct }) => (
  <PriceAlertButton product={useCurrentPriceAlert(product)} source="pdp" />
);

test('the button adds and removes a price alert, and stays unchanged after a rejection', async () => {
  const { sandbox, services } = startServices('/404', { profile, shopper });
  await services.auth.ready();
  const logEvent = vi.spyOn(services.analytics, 'logSegmentEvent');
  const product = await services.productsService.getProduct(112);
  const page = render(
    <ServicesContext value={services}>
      <CurrentPriceAlertButton product={product} />
    </ServicesContext>,
  );
  onTestFinished(page.unmount);
  // The failure applies to one request: the first click is rejected and leaves the button
  // unpressed, and the second click adds the alert.
  sandbox.fail('POST /price_alerts', 400);
  await userEvent.click(screen.getByRole('button', { name: 'Add Price Alert' }));
  await userEvent.click(screen.getByRole('button', { name: 'Add Price Alert', pressed: false }));
  await userEvent.click(await screen.findByRole('button', { name: 'Remove Price Alert', pressed: true }));
  await screen.findByRole('button', { name: 'Add Price Alert' });
  // The last event belongs to the removal, so its flags name the action that was just done.
  expect(logEvent).toHaveBeenLastCalledWith(
    'store.price_alert',
    expect.objectContaining({ add_price_alert: false, remove_price_alert: true, price_alert_source: 'pdp' }),
  );
});

test('guests see no price alert button', async () => {
  const { services } = startServices('/404', { profile, shopper: { storeId: 312 } });
  await services.auth.ready();
  const page = render(
    <ServicesContext value={services}>
      <PriceAlertButton product={await services.productsService.getProduct(112)} />
    </ServicesContext>,
  );
  onTestFinished(page.unmount);
  expect(page.container.textContent).toBe('');
});

/**
 * Looks the buttons up anew on each call. `queryAllByRole` returns an empty list if there are
 * none, where `getAllByRole` would throw.
 */
const removers = () => screen.queryAllByRole('button', { name: /^Remove / });

test('an older list response doesn’t restore removed alerts', async () => {
  const { sandbox, services } = openShop('/account/price-alerts', { shopper });
  const { getPriceAlerts } = services.userApi.user;
  await waitFor(() => expect(removers()).toHaveLength(2));
  // Fetched while both alerts still exist, to be replayed after their removal.
  const older = await getPriceAlerts();
  let resolveLate = () => {};
  const late = new Promise<Response>((resolve) => {
    resolveLate = () => resolve(Response.json(older));
  });
  // From here on, list requests stay pending until `resolveLate` is called.
  sandbox.respondWith('GET /price_alerts', () => late);
  for (const remover of removers()) await userEvent.click(remover);
  await screen.findByText(/no products for price alerts/);
  // `act` applies the React updates caused by the late answer before the check, which could
  // otherwise pass too early.
  await act(async () => {
    resolveLate();
    await getPriceAlerts();
  });
  expect(removers()).toEqual([]);
});

test('the page lists alerts by category, and shows a message after the last removal', async () => {
  const { services } = openShop('/account/price-alerts', { shopper });
  await screen.findByRole('heading', { name: 'Meat & Seafood' });
  // Does nothing, so that no modal opens over the list.
  const opened = vi.spyOn(services.productDetailsModal, 'open').mockImplementation(() => {});
  await userEvent.click(screen.getByRole('button', { name: /^Atlantic Salmon/ }));
  expect(opened).toHaveBeenCalledWith(229, { location: 'Price Alerts' });
  await userEvent.click(removers()[0] as Element);
  // The focus moves to the remaining button, so Enter removes the second alert.
  await waitFor(() => expect(removers()).toEqual([document.activeElement]));
  await userEvent.keyboard('{Enter}');
  await screen.findByText('You currently have no products for price alerts.');
  const link = screen.getByRole('link', { name: 'Continue Ordering' });
  expect(link.getAttribute('href')).toBe('/shop');
  await waitFor(() => expect(document.activeElement).toBe(link));
});
