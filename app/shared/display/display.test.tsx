import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import { ServicesContext } from '../../shell/services';
import { openShop } from '../../testing';
import { Alert, CLOSED_ALERTS_KEY } from '../kit/Alert';
import { pageNumbers } from '../kit/Pager';
import { LightBox } from './LightBox';

test.each([
  [1, 10, '1 2 3 4 5 … 10'],
  [5, 10, '1 … 3 4 5 6 7 … 10'],
  [8, 10, '1 … 6 7 8 9 10'],
  [3, 5, '1 2 3 4 5'],
])('page %i of %i: %s', (page, totalPages, expected) => {
  const shown = pageNumbers(page, totalPages, 5).map((number) => number || '…');
  expect(shown.join(' ')).toBe(expected);
});

test('a closed notice that is remembered stays closed, beside those closed before', async () => {
  const { services } = openShop();
  await services.storage.setItem(CLOSED_ALERTS_KEY, '["old"]');
  const closed = vi.fn();
  const view = render(
    <ServicesContext value={services}>
      <Alert rememberCloseStatusById="old" onClose={() => closed('old')}>
        Old news
      </Alert>
      <Alert rememberCloseStatusById="new" closeable onClose={() => closed('new')}>
        New news
      </Alert>
    </ServicesContext>,
  );
  onTestFinished(view.unmount);
  await userEvent.click(await screen.findByRole('button', { name: 'Close this notice' }));
  expect(screen.queryByText(/news/)).toBeNull();
  expect(closed.mock.calls).toEqual([['old'], ['new']]);
  await expect.poll(() => services.storage.getItem(CLOSED_ALERTS_KEY)).toBe('["new","old"]');
});

test('a light box shows the uploaded image in a window', async () => {
  const { services } = openShop('/404', { shopper: { intent: 'pickup' } });
  await screen.findByRole('heading', { name: 'Page not found' });
  const view = render(
    <ServicesContext value={services}>
      <LightBox imageUrl="/cake.png" imageName="cake.png" />
    </ServicesContext>,
  );
  onTestFinished(view.unmount);
  await userEvent.click(screen.getByText('cake.png'));
  expect((await screen.findByAltText('Content Image Here')).getAttribute('src')).toBe('/cake.png');
  await userEvent.click(screen.getByRole('button', { name: 'Close' }));
  await expect.poll(() => services.modals.windows).toEqual([]);
});
