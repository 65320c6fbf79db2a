/*
 * Tests the upload of a file through `FileUploader` and the dialog of `LightBox`, both inside the
 * services of a test shop. The upload cases replace `http.request`, so the checks in `uploadFile`
 * run for real and just the server's reply is simulated. A small form holds the `Upload` state,
 * and its last render tells the outcome.
 */
import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { type ReactElement, useState } from 'react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { type Services, ServicesContext } from '../../../shell/services';
import { openShop } from '../../../testing';
import { FileUploader } from './FileUploader';
import { LightBox } from './LightBox';
import type { Upload } from './upload';

function renderWithServices(element: ReactElement, services: Services) {
  const view = render(<ServicesContext value={services}>{element}</ServicesContext>);
  // `screen` searches the whole document, so elements left mounted could be found by the next
  // test.
  onTestFinished(view.unmount);
}

const accepted = Promise.resolve({ id: 5, name: 'cake.png', url: '/files/5' });

// With a limit of 10, a file of 9 bytes passes and one of 10 fails, because `uploadFile` compares
// with `>=`. A reply of `undefined` makes the mocked request reject.
test.each([
  [
    'accepts an image',
    'image/png',
    9,
    accepted,
    { success: true, id: 5, name: 'cake.png', src: expect.stringMatching('data:') },
  ],
  ['rejects a file of exactly the maximum size', 'image/png', 10, accepted, { success: false, invalidLang: 'size' }],
  ['rejects a file of another type', 'text/plain', 1, accepted, { success: false, invalidLang: 'type' }],
  [
    'shows an error if the server rejects the file',
    'image/png',
    1,
    undefined,
    { success: false, invalidLang: 'generic' },
  ],
])('`FileUploader` %s', async (_, type, size, reply, expected) => {
  const { services } = openShop();
  services.config.imageUploadRestrictions = { size: 10, types: ['image/png'] };
  // `FormData` with files can't be sent in the test environment.
  const request = vi
    .spyOn(services.http, 'request')
    .mockImplementation(() => (reply as never) ?? Promise.reject('rejected'));
  const onRender = vi.fn();
  function Form() {
    const [upload, setUpload] = useState<Upload>({});
    onRender(upload);
    return <FileUploader value={upload} onChange={setUpload} />;
  }
  renderWithServices(<Form />, services);
  const file = new File(['x'.repeat(size)], 'cake', { type });
  // Without `applyAccept: false`, user-event may drop the text file because of the input's
  // `accept` attribute, and the type check would not run.
  await userEvent.upload(screen.getByLabelText('browse'), file, { applyAccept: false });
  await expect.poll(() => onRender.mock.lastCall?.[0]).toMatchObject(expected);
  // Files refused before sending have no form to check here.
  for (const [, , { body } = {}] of request.mock.calls)
    if (body instanceof FormData) expect([...body.keys()]).toEqual(['file', 'polytype']);
});

test('`LightBox` opens the uploaded image in a dialog', async () => {
  const { services } = openShop('/404', { shopper: { intent: 'pickup' } });
  await screen.findByRole('heading', { name: 'Page not found' });
  renderWithServices(<LightBox imageUrl="/cake.png" imageName="cake.png" />, services);
  await userEvent.click(screen.getByText('cake.png'));
  expect((await screen.findByAltText('Content Image Here')).getAttribute('src')).toBe('/cake.png');
  // Two buttons have this name, and the second one is clicked.
  const [, close] = screen.getAllByRole('button', { name: 'Modal close' });
  await userEvent.click(close as HTMLElement);
  await expect.poll(() => services.modals.dialogs).toEqual([]);
});
