import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import { ServicesContext } from '../../shell/services';
import { openShop } from '../../testing';
import { LightBox } from './LightBox';
import { lateComponent } from './lateComponent';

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

test('a form whose code is lost says so; the next one tries again', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { services } = openShop('/no-such-page');
  const load = vi.fn().mockRejectedValueOnce(new Error('Lost'));
  const Form = lateComponent<{ name: string }>(load);
  load.mockResolvedValue(({ name }: { name: string }) => <p>Hello {name}</p>);
  const show = () => render(<Form name="Ann" />, { wrapper: (page) => <ServicesContext value={services} {...page} /> });
  show();
  expect(await screen.findByText('Failed to load module.')).toBeTruthy();
  show();
  expect(await screen.findByText('Hello Ann')).toBeTruthy();
});
