import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { type ReactElement, useState } from 'react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { type Services, ServicesContext } from '../../../shell/services';
import { openShop } from '../../../testing';
import { FileUploader } from './FileUploader';
import { LightBox } from './LightBox';
import type { Upload } from './upload';

function show(piece: ReactElement, services: Services) {
  const view = render(<ServicesContext value={services}>{piece}</ServicesContext>);
  onTestFinished(view.unmount);
}

const accepted = Promise.resolve({ id: 5, name: 'cake.png', url: '/files/5' });

test.each([
  [
    'a picture',
    'image/png',
    9,
    accepted,
    { success: true, id: 5, name: 'cake.png', src: expect.stringMatching('data:') },
  ],
  ['one of exactly the largest size', 'image/png', 10, accepted, { success: false, invalidLang: 'size' }],
  ['a small file of another type', 'text/plain', 1, accepted, { success: false, invalidLang: 'type' }],
  ['what the server refuses', 'image/png', 1, undefined, { success: false, invalidLang: 'generic' }],
])('upload of %s', async (_, type, size, reply, expected) => {
  const { services } = openShop();
  services.config.imageUploadRestrictions = { size: 10, types: ['image/png'] };
  // Forms with files can't be sent in this environment.
  const sent = vi
    .spyOn(services.http, 'request')
    .mockImplementation(() => (reply as never) ?? Promise.reject('refused'));
  const changed = vi.fn();
  function Form() {
    const [upload, setUpload] = useState<Upload>({});
    changed(upload);
    return <FileUploader value={upload} onChange={setUpload} />;
  }
  show(<Form />, services);
  const file = new File(['x'.repeat(size)], 'cake', { type });
  await userEvent.upload(screen.getByLabelText('browse'), file, { applyAccept: false });
  await expect.poll(() => changed.mock.lastCall?.[0]).toMatchObject(expected);
  for (const [, , { body } = {}] of sent.mock.calls)
    if (body instanceof FormData) expect([...body.keys()]).toEqual(['file', 'polytype']);
});

test('a light box shows the uploaded image in a window', async () => {
  const { services } = openShop('/404', { shopper: { intent: 'pickup' } });
  await screen.findByRole('heading', { name: 'Page not found' });
  show(<LightBox imageUrl="/cake.png" imageName="cake.png" />, services);
  await userEvent.click(screen.getByText('cake.png'));
  expect((await screen.findByAltText('Content Image Here')).getAttribute('src')).toBe('/cake.png');
  const [, close] = screen.getAllByRole('button', { name: 'Modal close' });
  await userEvent.click(close as HTMLElement);
  await expect.poll(() => services.modals.dialogs).toEqual([]);
});
