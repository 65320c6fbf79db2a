/*
 * Tests the form inputs by rendering them with the services of a started storefront and acting on
 * them as a shopper would. The inputs don't keep their own value, so the phone tests wrap them in
 * a small form with state. The tests for the province and the checkbox pass mocks and look at the
 * calls.
 */
import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { type ReactElement, useState } from 'react';
import { expect, onTestFinished, test, vi } from 'vitest';
import { RecaptchaCheckbox } from '../../components/account/login/RecaptchaCheckbox';
import { type Services, ServicesContext } from '../../shell/services';
import { startStorefront } from '../../shell/start';
import { PhoneInput, phoneDigits } from './PhoneInput';
import { ProvinceSelect } from './ProvinceSelect';

/**
 * Unmounts through `onTestFinished`, so a failed expectation doesn't leave the form on the page
 * for the next test. Pass `services` to change the configuration before the first render.
 */
function show(form: ReactElement, services: Services = startStorefront()) {
  const view = render(<ServicesContext value={services}>{form}</ServicesContext>);
  onTestFinished(view.unmount);
  return { services, ...view };
}

// The first two texts both have eleven digits: the one that starts with 1 loses it, the other is
// cut after ten. `15551` keeps its 1, because only eleven digits are taken to include a country
// code.
test.each([
  ['(555) 123-45678', '5551234567'],
  ['+1 555 123 4567', '5551234567'],
  ['15551', '15551'],
  ['', ''],
])('`phoneDigits` turns "%s" into "%s"', (typed, digits) => {
  expect(phoneDigits(typed)).toBe(digits);
});

test('`PhoneInput` formats while typing and keeps the caret position', async () => {
  const digits = vi.fn();
  function Form() {
    const [phone, setPhone] = useState('');
    digits(phone);
    return <PhoneInput label="Phone" value={phone} onChange={setPhone} />;
  }
  show(<Form />);
  const field = screen.getByRole('textbox') as HTMLInputElement;
  await userEvent.type(field, '555123456789');
  expect(field.value).toBe('(555) 123-4567');
  await userEvent.keyboard('{Backspace}');
  // Position 6 is just after `(555) `. The typed 9 becomes the fourth digit, so the caret belongs
  // after `(555) 9`, at position 7.
  await userEvent.type(field, '9', { initialSelectionStart: 6, initialSelectionEnd: 6 });
  expect([field.value, field.selectionStart]).toEqual(['(555) 912-3456', 7]);
  expect(digits).toHaveBeenLastCalledWith('5559123456');
});

// The first Backspace only hits the space after the area code, so the input removes the 9 before
// it instead. The first Delete removes a digit, but the second hits the parenthesis and has to
// skip it.
test.each([
  ['Delete', 1, '{Delete}{Delete}{Delete}336'],
  ['Backspace', 6, '{Backspace}{Backspace}{Backspace}336'],
])('`PhoneInput` replaces the area code with %s, despite the separators', async (_, caret, keys) => {
  function Form() {
    const [phone, setPhone] = useState('9195550197');
    return <PhoneInput label="Phone" value={phone} onChange={setPhone} />;
  }
  show(<Form />);
  const field = screen.getByRole('textbox') as HTMLInputElement;
  field.focus();
  field.setSelectionRange(caret, caret);
  await userEvent.keyboard(keys);
  expect(field.value).toBe('(336) 555-0197');
});

test('`ProvinceSelect` starts with the configured default', async () => {
  const services = startStorefront();
  // Has to be set before rendering, because the default is reported on mount.
  services.config.defaultProvince = 'NC';
  const choose = vi.fn();
  show(<ProvinceSelect value="" onChange={choose} />, services);
  expect(choose).toHaveBeenCalledWith('NC');
  expect(screen.getAllByRole('option').length).toBe(52);
});

test('`RecaptchaCheckbox` renders again before its token expires, and only removes its own global callbacks', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const page = window as { onRecaptchaCheckboxSuccess?: (token: string) => void };
  const [first, second] = [vi.fn(), vi.fn()];
  const { container, unmount } = show(<RecaptchaCheckbox action="LOGIN" onSuccess={first} />);
  await vi.advanceTimersByTimeAsync(110_000);
  expect(container.querySelector('#g-recaptcha-LOGIN > div')?.id).toBe('g-recaptcha-LOGIN-2');
  // Mounted while the first checkbox still exists, so the global callbacks now belong to this one
  // and must survive the unmounting of the first.
  const other = show(<RecaptchaCheckbox action="REGISTER" onSuccess={second} />);
  unmount();
  page.onRecaptchaCheckboxSuccess?.('token');
  expect([first.mock.calls, second.mock.calls]).toEqual([[], [['token']]]);
  other.unmount();
  expect(page.onRecaptchaCheckboxSuccess).toBeUndefined();
});
