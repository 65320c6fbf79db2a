/*
 * Runs both registration forms against a started shop and checks what reaches the server, then
 * calls `register` and `getInitialAccount` on services without a dialog. The dialog tests go
 * through `openSignUp`, enter values with `fill`, submit, and compare the request bodies that
 * `sent` picks out of the recorded `fetch` calls. They await `signedUp` before the final
 * comparison, because the request goes out asynchronously after the click. Configuration layers
 * build on each other by spreading, so a change to `OWN` reaches nearly all tests.
 */
import { render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import { profiles } from '../../../../../sandbox/profiles';
import type { ExternalLogin } from '../../../../platform/session/authApi';
import type { ConfigLayer } from '../../../../shell/config/config';
import { ServicesContext } from '../../../../shell/services';
import { openShop, startServices } from '../../../../testing';
import { RegisterForm } from './RegisterForm';
import { register } from './register';
import { getInitialAccount, type RegistrationAccount } from './registrationAccount';

/**
 * With reCAPTCHA on, `send` would stop at the missing token and no registration request would go
 * out.
 */
const OWN: ConfigLayer = { auth: { serviceName: '' }, googleRecaptcha: { enabled: false } };
const IMPROVED: ConfigLayer = { ...OWN, enableImprovedRegistration: true };

/** Opens the registration dialog. `sent` returns the bodies of registration requests. */
async function openSignUp(config: ConfigLayer, options: object = {}) {
  const shop = openShop('/404', { profile: { config }, shopper: { intent: 'delivery', storeId: 312 } });
  // Waits until the page is rendered, so that the dialog opens over a finished page.
  await screen.findByRole('heading', { name: 'Page not found' });
  // Turning a rejection into a value prevents an unhandled rejection in tests that dismiss the
  // dialog. It also means that awaiting `signedUp` proves no registration, so tests check `sent`
  // too.
  const signedUp = shop.services.registrationService.open('register', options).catch(() => 'dismissed');
  const submit = await screen.findByRole('button', { name: 'Create New Account' });
  // Installed after the dialog is open, which keeps the requests of the startup out of the record.
  // The spy has no implementation of its own, so calls still reach the `fetch` that was there
  // before.
  const fetched = vi.spyOn(globalThis, 'fetch');
  // Evaluated on each call, so a test can ask again after a further submit. Other requests map to
  // an empty array, which `flatMap` drops.
  const sent = () =>
    fetched.mock.calls.flatMap(([input, init]) =>
      init?.method === 'PATCH' && String(input).endsWith('/user/profile') ? [JSON.parse(String(init.body))] : [],
    );
  return { ...shop, signedUp, sent, submit };
}

/**
 * The selector skips elements other than inputs that carry the same label.
 */
const field = (name: string | RegExp) => screen.getByLabelText<HTMLInputElement>(name, { selector: 'input' });

/**
 * Names match the start of a label, so `Email` also finds the legacy label with its required mark,
 * and `Password` does not find `Confirm New Password`. They go into a regular expression
 * unescaped.
 */
async function fill(fields: Record<string, string>) {
  for (const [name, text] of Object.entries(fields)) {
    // Clearing also focuses the field, and `paste` inserts into the focused element. Moving on to
    // the next field blurs this one, which makes its errors visible.
    await userEvent.clear(field(new RegExp(`^${name}`)));
    await userEvent.paste(text);
  }
}

const ADA = { 'First name': 'Ada', 'Last name': 'Moreno', Email: 'ada@example.com' };

test('the legacy form validates its fields and is sent once, even if the response is lost', async () => {
  const { sandbox, signedUp, sent, submit, services } = await openSignUp({
    ...OWN,
    collectAddressDuringRegistration: true,
    collectPhoneNumbersDuringRegistration: true,
    deliveryAddressPhoneNumberFields: [
      { key: 'mobile_phone_number', label: 'Mobile' },
      { key: 'home_phone_number', label: 'Home' },
      {
        key: 'other_phone_number',
        label: 'Other',
        hideInRegistrationForm: true,
        hideInRegistrationFormDuplicateValueKey: 'home_phone_number',
      },
    ],
    disableLoyaltyOnRegistrationPage: false,
    enableDefaultStoreFromAddress: true,
  });
  // The legacy form passes `showsErrorsOnSubmit` as false: submitting it empty moves the focus to
  // the first invalid field but shows no message before a blur.
  await userEvent.click(submit);
  expect(document.activeElement).toBe(field(/^Email/));
  expect(screen.queryByText('A valid email is required')).toBeNull();

  // Two errors at once: the passwords differ and the phone number lacks its last two digits.
  await fill({ ...ADA, Password: 'groceries1', 'Confirm New Password': 'groceries2', Home: '919-555-01' });
  // Filled in by `getGuestAddress` from the delivery context, as both address options are on.
  expect(field(/^Zip code/).value).toMatch(/^\d{5}$/);
  await userEvent.click(submit);
  await screen.findByText('A valid phone number is required');
  // `type` appends, so `919-555-01` becomes `919-555-0199`.
  await userEvent.type(field(/^Home/), '99');
  await userEvent.click(submit);
  // The message about differing passwords contains this button, which leads to the password field.
  await userEvent.click(await screen.findByRole('button', { name: 'Password' }));
  expect(document.activeElement).toBe(field(/^Password/));
  expect(sent()).toEqual([]);

  await fill({ 'Confirm New Password': 'groceries1' });
  // The server handles the request but its answer never arrives. Together with the double click
  // this could cause a second request, yet the expected array has exactly one body.
  sandbox.loseResponse('PATCH /user/profile');
  await userEvent.dblClick(submit);
  await signedUp;
  // The untouched loyalty card is left out, the only number entered becomes the preferred one, and
  // the hidden phone field repeats the home number.
  expect(sent()).toEqual([
    expect.objectContaining({
      email: 'ada@example.com',
      password: 'groceries1',
      loyalty_cards: [],
      primary_number_key: 'home_phone_number',
      home_phone_number: '919-555-0199',
      other_phone_number: '919-555-0199',
      delivery_address: expect.objectContaining({ first_name: 'Ada', last_name: 'Moreno' }),
    }),
  ]);
  // `send` takes the confirmation out before it calls `register`.
  expect(sent()[0]).not.toHaveProperty('confirmPassword');
  expect(services.auth.user?.status).toBe('complete');
});

test('a subscription code in the URL is redeemed by the registration', async () => {
  const { config, ...rest } = profiles.subscriptions;
  // `OWN` is spread last so that it overrides the settings of the profile.
  openShop('/account/subscription?subscription_code=FRESH2027', {
    profile: { ...rest, config: { ...config, ...OWN } },
    shopper: { intent: 'pickup' },
  });
  await userEvent.click(await screen.findByRole('tab', { name: 'Register' }));
  const submit = await screen.findByRole('button', { name: 'Create New Account' });
  await fill({ ...ADA, Password: 'groceries1', 'Confirm New Password': 'groceries1' });
  await userEvent.click(submit);
  await screen.findByRole('heading', { name: 'Subscription' });
  await expect.poll(() => document.querySelector('.retailer-subscriptions')).toBeTruthy();
  // Checked only after the subscription page has rendered; earlier the text would be absent in any
  // case.
  expect(screen.queryByText('You already have a subscription')).toBeNull();
  expect(window.location.search).toBe('');
});

test('the improved form finds the city of an autofilled ZIP+4 code and rejects an unknown one', async () => {
  const { signedUp, sent, submit } = await openSignUp({ ...IMPROVED, requirePostalCodeDuringRegistration: true });
  await fill({ ...ADA, Password: 'groceries1', 'Zip code': '00000' });
  // Leaving the field shows the error without a submit. `00000` has the right format but belongs
  // to no known place.
  await userEvent.tab();
  await screen.findByText('Please enter a zip code');
  await fill({ 'Zip code': '27514-1234' });
  await screen.findByText('Chapel Hill, NC');
  await userEvent.click(submit);
  await signedUp;
  // The four extra digits are cut off: `27514-1234` is sent as `27514`. `toEqual` also rules out
  // further address parts with a value.
  expect(sent()[0]?.delivery_address).toEqual({ postal_code: '27514', city: 'Chapel Hill', province: 'NC' });
});

/**
 * `getGuestAddress` returns an address only if both `collectAddressDuringRegistration` and
 * `enableDefaultStoreFromAddress` are on.
 */
const SUGGESTED: ConfigLayer = {
  ...IMPROVED,
  collectAddressDuringRegistration: true,
  enableDefaultStoreFromAddress: true,
  enableTrelliscoAddressAutocomplete: true,
  requireAddressDuringRegistration: true,
};

test('with address suggestions the improved form starts with the guest’s address and requires a selected one', async () => {
  const { signedUp, sent, submit } = await openSignUp(SUGGESTED);
  const address = screen.getByRole<HTMLInputElement>('combobox', { name: /^Address/ });
  await expect.poll(() => address.value).toMatch(/^27\d{3} \w+/);
  await fill({ ...ADA, Password: 'groceries1' });
  // Text without a selected suggestion counts as no address, just like an empty field.
  // `readAutofilledFields` skips comboboxes for the same reason: their text is only a label.
  for (const typedOver of ['99 Elsewhere Road', '']) {
    await userEvent.clear(address);
    if (typedOver) await userEvent.paste(typedOver);
    await userEvent.click(submit);
    await screen.findByText('Please enter your address');
    expect(document.activeElement).toBe(address);
  }
  expect(sent()).toEqual([]);
  await userEvent.type(address, '27514');
  await userEvent.click(await screen.findByRole('option', { name: /Chapel Hill/ }));
  await userEvent.click(submit);
  await signedUp;
  expect(sent()[0]?.delivery_address).toMatchObject({ postal_code: '27514', city: 'Chapel Hill', province: 'NC' });
});

test('the improved form sends the guest’s address with its city, and custom fields', async () => {
  const { services, signedUp, sent, submit } = await openSignUp(SUGGESTED);
  const postal_code = services.auth.getContext().deliveryPostalCode;
  // Set after the dialog has opened, so the button is awaited below. Its `onChange` call has to
  // merge `ext_data` into the form values.
  services.frameViews.smsOptInContent = ({ onChange }) => (
    <button type="button" onClick={() => onChange({ ext_data: { texts: 'yes' } })}>
      Text me
    </button>
  );
  await expect.poll(() => screen.getByRole<HTMLInputElement>('combobox').value).toMatch(/^27\d{3} \w+/);
  await fill({ ...ADA, Password: 'groceries1' });
  await userEvent.click(await screen.findByRole('button', { name: 'Text me' }));
  await userEvent.click(submit);
  await signedUp;
  // The shopper never touches the address here, so the postal code must equal the one in the
  // context.
  expect(sent()[0]).toMatchObject({
    delivery_address: { postal_code, city: expect.stringMatching(/\w/), province: 'NC' },
    ext_data: { texts: 'yes' },
  });
});

// Both rows with 40002 differ only in `dev_message`, so the code alone cannot decide which field
// gets the focus.
test.each([
  [40002, 'This email is already registered.', /^Email/],
  [40002, 'Too easy.', /^Password/],
  [40301, 'Unknown number.', /^Mobile/],
])('the error %i "%s" focuses its field, and the login form keeps the email', async (error, dev_message, name) => {
  const { sandbox, submit } = await openSignUp({
    ...IMPROVED,
    collectPhoneNumbersDuringRegistration: true,
    deliveryAddressPhoneNumberFields: [{ key: 'mobile_phone_number', label: 'Mobile' }],
  });
  await fill({ ...ADA, Password: 'groceries1', Mobile: '9195550199' });
  sandbox.fail('PATCH /user/profile', 400, 1, { error, dev_message, message: 'No <b>way</b>' });
  await userEvent.click(submit);
  // Finding a `b` element proves that the message is rendered as markup and not as plain text.
  await screen.findByText('way', { selector: 'b' });
  expect(document.activeElement).toBe(field(name));
  await userEvent.click(screen.getByRole('tab', { name: 'Login' }));
  // `send` stores the email in `registrationService` before the request, so it survives a
  // rejection.
  expect(field(/^Email/).value).toBe('ada@example.com');
});

test('hiding the loyalty card field clears the number', async () => {
  const config = { ...OWN, disableLoyaltyOnRegistrationPage: false };
  const { services } = startServices('/404', { profile: { config } });
  await services.auth.ready();
  // The rejection ends the attempt early; only the arguments of the call matter here.
  const update = vi.spyOn(services.auth, 'updateProfile').mockRejectedValue(new Error('Not now'));
  const page = render(
    <ServicesContext value={services}>
      <RegisterForm context="loyaltyRegister" />
    </ServicesContext>,
  );
  // Unmounts the form even if an assertion fails.
  onTestFinished(page.unmount);
  await fill({ ...ADA, Password: 'groceries1', 'Confirm New Password': 'groceries1' });
  await userEvent.click(screen.getByRole('button', { name: 'Already have a loyalty card?' }));
  await fill({ 'Gather & Gain Rewards': '4123' });
  await userEvent.click(screen.getByRole('button', { name: "Don't have a loyalty card?" }));
  await userEvent.click(screen.getByRole('button', { name: 'Sign Up' }));
  // Polls because `lastCall` is undefined until the submit has reached `updateProfile`.
  await expect.poll(() => update.mock.lastCall?.[0]).toMatchObject({ email: 'ada@example.com', loyalty_cards: [] });
});

const ACCOUNT: RegistrationAccount = {
  email: 'ada@example.com',
  password: 'groceries1',
  loyalty_cards: [{ card_number: '412345678903' }],
  delivery_address: { postal_code: '27514' },
  enterprise_subscription_code: 'HARVEST',
};

test('`register` selects the nearest store if the shopper has none', async () => {
  const { services } = startServices('/404', { profile: { config: { ...OWN, enableDefaultStoreFromAddress: true } } });
  const { analytics, auth, rootScope, storesService, userAnalytics } = services;
  await auth.ready();
  auth.updateLocalUser({ context: { intent: 'pickup' } });
  const search = vi.spyOn(storesService, 'getAddressCoordinates');
  const listener = vi.fn();
  rootScope.on('registered', listener);
  const logged = vi.spyOn(analytics, 'logSegmentEvent');
  const attempt = vi.spyOn(userAnalytics, 'logUserRegistrationAttempt');
  // Fails once, then succeeds, so the first `send` rejects and the second one completes.
  const saveNotifications = vi.fn().mockRejectedValueOnce(new Error('Lost')).mockResolvedValue(undefined);
  const send = () => register(services, ACCOUNT, { saveNotifications, trigger: 'loyaltyOnboarding' });

  await expect(send()).rejects.toThrow('Lost');
  // `registered` must not be emitted before the notification choices are saved, although the store
  // search has already run.
  expect(listener).not.toHaveBeenCalled();
  expect(search).toHaveBeenCalledWith('27514');
  await send();
  const [nearest] = storesService.stores;
  expect(await auth.fetch()).toMatchObject({ status: 'complete', store: { id: nearest?.id } });
  expect(listener).toHaveBeenCalledOnce();
  // One entry for each `send`: the failed attempt first, then the successful one.
  expect(attempt.mock.calls.map(([fields]) => fields)).toEqual(
    [false, true].map((success) => ({ success, improved_registration: false, loyalty_onboarding: true })),
  );
  expect(logged).toHaveBeenCalledWith('subscription.redeem_gift_code', { success: true, source: 'registration' });
});

test('`getInitialAccount` takes over the data of an external login', async () => {
  const home = { key: 'home_phone_number', label: 'Home', setPreferredOnInit: true } as const;
  const config = { ...OWN, deliveryAddressPhoneNumberFields: [home] };
  const { services } = startServices('/404', { profile: { config } });
  await services.auth.ready();
  const socialSignOnData: ExternalLogin = {
    social_email: 'ada@example.com',
    user: { social_accounts: [{ provider: 'google', status: false, signature: 'signed' }] },
    user_reg_info: { first_name: 'Ada', phone_number: '9195550199' },
  };
  // Phone numbers are not collected, so there is no preferred key and the number goes to
  // `phone.defaultRequired`, here the mobile key. The missing last name becomes an empty string,
  // and the status of the social account turns from false to true.
  expect(getInitialAccount(services, { context: 'mainRegister', socialSignOnData }, false)).toMatchObject({
    email: 'ada@example.com',
    first_name: 'Ada',
    last_name: '',
    mobile_phone_number: '9195550199',
    social_accounts: [{ provider: 'google', status: true }],
  });
  // The legacy form prefers the home key because of `setPreferredOnInit`, but still stores the
  // number under the default key.
  expect(getInitialAccount(services, { context: 'mainRegister', socialSignOnData }, true)).toMatchObject({
    mobile_phone_number: '9195550199',
    primary_number_key: 'home_phone_number',
  });
});

test('the registration form keeps its values after a change of the tab and a connection loss', async () => {
  const { services } = await openSignUp(OWN);
  await fill({ ...ADA, Password: 'groceries1' });
  // Switching the tab unmounts the form, whose cleanup saves the values to `draft`.
  await userEvent.click(screen.getByRole('tab', { name: 'Login' }));
  await screen.findByRole('button', { name: 'Sign In' });
  await userEvent.click(screen.getByRole('tab', { name: 'Register' }));
  expect((await screen.findByLabelText<HTMLInputElement>(/^First name/)).value).toBe('Ada');
  // Closing the dialog offline keeps the values in `OfflineDraft`, and the reopened form takes
  // them over and clears the draft. In the second round the shop is online, nothing is kept, and
  // the email starts empty.
  for (const isOffline of [true, false]) {
    services.offline.isOffline = isOffline;
    services.modals.dismissAll();
    // Without this wait the next query could find the button of the old dialog.
    await expect.poll(() => screen.queryByRole('tab', { name: 'Register' })).toBeNull();
    services.registrationService.open('register').catch(() => {});
    await screen.findByRole('button', { name: 'Create New Account' });
    expect(field(/^Email/).value).toBe(isOffline ? ADA.Email : '');
  }
});
