import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test } from 'vitest';
import { ServicesContext } from '../../shell/services';
import { openShop } from '../../testing';
import { LightBox } from './LightBox';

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
  const [, close] = screen.getAllByRole('button', { name: 'Modal close' });
  await userEvent.click(close as HTMLElement);
  await expect.poll(() => services.modals.windows).toEqual([]);
});
