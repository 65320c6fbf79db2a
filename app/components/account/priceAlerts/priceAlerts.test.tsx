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
const Followed = ({ product }: { product: StoreProduct }) => (
  <PriceAlertButton product={useCurrentPriceAlert(product)} source="pdp" />
);

test('a press watches the price of a product, the next one no longer; a refused one changes nothing', async () => {
  const { sandbox, services } = startServices('/404', { profile, shopper });
  await services.auth.ready();
  const told = vi.spyOn(services.analytics, 'logSegmentEvent');
  const product = await services.productsService.getProduct(112);
  const page = render(
    <ServicesContext value={services}>
      <Followed product={product} />
    </ServicesContext>,
  );
  onTestFinished(page.unmount);
  sandbox.fail('POST /price_alerts', 400);
  await userEvent.click(screen.getByRole('button', { name: 'Add Price Alert' }));
  await userEvent.click(screen.getByRole('button', { name: 'Add Price Alert', pressed: false }));
  await userEvent.click(await screen.findByRole('button', { name: 'Remove Price Alert', pressed: true }));
  await screen.findByRole('button', { name: 'Add Price Alert' });
  expect(told).toHaveBeenLastCalledWith(
    'store.price_alert',
    expect.objectContaining({ add_price_alert: false, remove_price_alert: true, price_alert_source: 'pdp' }),
  );
});

test('guests have no such button', async () => {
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

const removers = () => screen.queryAllByRole('button', { name: /^Remove / });

test('an older list that comes last brings nothing back', async () => {
  const { sandbox, services } = openShop('/account/price-alerts', { shopper });
  const { getPriceAlerts } = services.userApi.user;
  await waitFor(() => expect(removers()).toHaveLength(2));
  const older = await getPriceAlerts();
  let answerLate = () => {};
  const late = new Promise<Response>((resolve) => {
    answerLate = () => resolve(Response.json(older));
  });
  sandbox.respondWith('GET /price_alerts', () => late);
  for (const remover of removers()) await userEvent.click(remover);
  await screen.findByText(/no products for price alerts/);
  await act(async () => {
    answerLate();
    await getPriceAlerts();
  });
  expect(removers()).toEqual([]);
});

test('the page lists them by category until the last one has gone', async () => {
  const { services } = openShop('/account/price-alerts', { shopper });
  await screen.findByRole('heading', { name: 'Meat & Seafood' });
  const opened = vi.spyOn(services.productDetailsModal, 'open').mockImplementation(() => {});
  await userEvent.click(screen.getByRole('button', { name: /^Atlantic Salmon/ }));
  expect(opened).toHaveBeenCalledWith(229, { location: 'Price Alerts' });
  await userEvent.click(removers()[0] as Element);
  await waitFor(() => expect(removers()).toHaveLength(1));
  await userEvent.click(removers()[0] as Element);
  await screen.findByText('You currently have no products for price alerts.');
  expect(screen.getByRole('link', { name: 'Continue Ordering' }).getAttribute('href')).toBe('/shop');
});
