/*
 * Tests the account forms as a shopper uses them, in a whole shop opened by `openShop`, with the
 * sandbox answering the requests. `openLogin` brings up the login dialog for most of the tests,
 * and `fill` and `clickButton` then drive it. Where a test needs reCAPTCHA, it plays the part of
 * the external script by stubbing `grecaptcha` and calling the page's global callbacks itself.
 * `newPasswordRule` is also tested on its own.
 */
import { act, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { ConfigLayer } from '../../../shell/config/config';
import { clickButton, openShop } from '../../../testing';
import type { LoginOptions } from '../login/registrationService';
import { newPasswordRule } from './NewPasswordField';

/**
 * Shared base of the login tests. Tests that need the checkbox spread it and then set
 * `googleRecaptcha` again, since the later key wins.
 */
const OWN: ConfigLayer = { auth: { serviceName: '' }, googleRecaptcha: { enabled: false } };

/**
 * Waits for the field to appear, and skips elements other than inputs that have a matching label.
 */
const field = (name: string | RegExp) => screen.findByLabelText<HTMLInputElement>(name, { selector: 'input' });

/**
 * `clear` also focuses the field, which is where `paste` then puts the text. The field gets the
 * whole text in one change instead of one for each character.
 */
async function fill(name: string | RegExp, text: string) {
  await userEvent.clear(await field(name));
  await userEvent.paste(text);
}

/**
 * Opens the dialog over the page for unknown addresses. `signedIn` turns the dialog's outcome into
 * true or false, so a test that never logs in leaves no unhandled rejection behind.
 */
async function openLogin(config: ConfigLayer = OWN, options: LoginOptions = {}) {
  const shop = openShop('/404', { profile: { config }, shopper: { intent: 'pickup' } });
  await screen.findByRole('heading', { name: 'Page not found' });
  const signedIn = shop.services.registrationService.open('login', options).then(
    () => true,
    () => false,
  );
  await field(/^Email/);
  return { ...shop, signedIn };
}

test('the login form shows errors, and enters the required page after a login', async () => {
  const { sandbox, services } = await openLogin(OWN, { error: 'Log in to continue' });
  const attempt = vi.spyOn(services.userAnalytics, 'logUserLoginAttempt');
  // Asks for a login while the dialog is already open. The dialog must take over the new error
  // text.
  const login = services.registrationService.promptLogin({ state: 'main.404', error: 'Log in first' });
  await screen.findByText('Log in first');
  await fill(/^Email/, 'emma@example.com');
  await clickButton('Sign In');
  // The password is still empty, so this submit only moves the focus there. The message stays and
  // no attempt is logged.
  expect(document.activeElement).toBe(await field(/^Password/));
  await screen.findByText('Log in first');
  expect(attempt).not.toHaveBeenCalled();

  await fill(/^Password/, 'guess');
  sandbox.setOffline(true);
  await clickButton('Sign In');
  await screen.findByText(/^The store can’t be reached/);
  // The password typed before the failure is still in the field, so the next click sends the same
  // values and gets the server's answer.
  sandbox.setOffline(false);
  await clickButton('Sign In');
  await screen.findByText('Your email or password is incorrect.');
  expect(screen.queryByText('Log in first')).toBeNull();
  expect(document.activeElement).toBe(await field(/^Email/));
  await fill(/^Password/, 'groceries1');
  await userEvent.keyboard('{Enter}');
  await login;
  expect(services.auth.user?.first_name).toBe('Emma');
  expect(services.router.globals.current.name).toBe('main.404');
  // The three attempts are the one without a connection, the wrong password and the right one. The
  // submit with an empty password isn't among them.
  expect(attempt.mock.calls.map(([fields]) => fields?.success)).toEqual([false, false, true]);
});

test('each login attempt requires a new reCAPTCHA token', async () => {
  // Global callbacks through which the reCAPTCHA script talks to the page. The test calls them in
  // place of the script.
  const page = window as unknown as { onRecaptchaCheckboxSuccess(token: string): void; recaptchaOnLoad?: () => void };
  const reset = vi.fn();
  // Takes the place of the script's `render` and gets a valid token for the signature at once. The
  // token is only stored, so the test decides when the form receives it.
  const tick = vi.fn(async (id: string, { s: signature }: { s: string }) => {
    expect(id).toMatch(/^g-recaptcha-LOGIN-/);
    const reply = await fetch('http://localhost:3001/botCheck/tokens', {
      method: 'POST',
      body: JSON.stringify({ signature }),
    });
    token = (await reply.json()).token;
  });
  // `tick` assigns this when it is called, which is after this line has run.
  let token = '';
  vi.stubGlobal('grecaptcha', { enterprise: { render: tick, reset } });
  const { signedIn } = await openLogin({ ...OWN, googleRecaptcha: { enabled: true } });
  await fill(/^Email/, 'emma@example.com');
  await fill(/^Password/, 'groceries1');
  await clickButton('Sign In');
  await screen.findByText('Please confirm that you are not a robot and try again.');
  // The form was submitted before the script was loaded. There is still only one checkbox.
  page.recaptchaOnLoad?.();
  // The token comes from a request inside `tick`, so it isn't there yet when `recaptchaOnLoad`
  // returns.
  await expect.poll(() => token).toBeTruthy();
  expect(tick).toHaveBeenCalledOnce();
  // A made-up token is enough to send the form. The attempt fails, and the checkbox is reset for
  // the next one.
  page.onRecaptchaCheckboxSuccess('made up');
  await clickButton('Sign In');
  await expect.poll(() => reset.mock.calls.length).toBe(1);
  // No new token has been given since the failure. Another rejected attempt would reset the
  // checkbox a second time, so the count must stay at one.
  await clickButton('Sign In');
  expect(reset).toHaveBeenCalledOnce();
  page.onRecaptchaCheckboxSuccess(token);
  await clickButton('Sign In');
  expect(await signedIn).toBe(true);
  vi.unstubAllGlobals();
});

test('a reCAPTCHA token expires when the checkbox is rendered again', async () => {
  const page = window as unknown as { onRecaptchaCheckboxSuccess(token: string): void; recaptchaOnLoad?: () => void };
  const render = vi.fn();
  vi.stubGlobal('grecaptcha', { enterprise: { render } });
  // Only intervals are faked. `setTimeout` stays real, because the waiting queries and user events
  // depend on it.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  // Registered before the first assertion, so a failing test doesn't leave its fake timers and
  // stub to the next one.
  onTestFinished(() => {
    vi.useRealTimers();
    vi.unstubAllGlobals();
  });
  const { services } = await openLogin({ ...OWN, googleRecaptcha: { enabled: true } });
  const login = vi.spyOn(services.auth, 'login');
  await fill(/^Email/, 'emma@example.com');
  await fill(/^Password/, 'groceries1');
  page.recaptchaOnLoad?.();
  page.onRecaptchaCheckboxSuccess('token');
  // Moves the faked intervals on by 110 seconds, inside `act` so that React has applied the
  // updates before the click.
  act(() => vi.advanceTimersByTime(110_000));
  await clickButton('Sign In');
  await screen.findByText('Please confirm that you are not a robot and try again.');
  expect(login).not.toHaveBeenCalled();
});

test('a reCAPTCHA script that failed to load is loaded again with the next attempt', async () => {
  const config = { ...OWN, googleRecaptcha: { enabled: true } };
  const { services } = openShop('/404', { profile: { config }, shopper: { intent: 'pickup' } });
  // Only the first call is rejected; later ones reach the real method. The spy must be in place
  // before the dialog is opened, as that already loads the script.
  const load = vi.spyOn(services.utilService, 'loadScript').mockRejectedValueOnce(new Error('Script failed to load'));
  await screen.findByRole('heading', { name: 'Page not found' });
  // Nobody finishes this login, so a rejection has to be swallowed here.
  services.registrationService.open('login').catch(() => {});
  await clickButton('Ok');
  await fill(/^Email/, 'emma@example.com');
  await fill(/^Password/, 'groceries1');
  await clickButton('Sign In');
  // One call came from opening the dialog, the other from the submit.
  await expect.poll(() => load.mock.calls.length).toBe(2);
});

test('with single sign-on the form is posted to the identity provider', async () => {
  const singleSignOn = {
    enabled: true,
    sloEndpoint: 'https://id.example/in',
    idpSsoEndpoint: 'https://id.example/back',
    relayPartnerId: 'dunmore',
    slsEndpoint: '',
  };
  const socialSignOn = {
    enabled: true,
    providers: [
      { id: 'google', label: 'Google' },
      { id: 'apple', label: 'Apple', fullLabel: 'Sign in with Apple' },
    ],
  };
  // reCAPTCHA is enabled but no token is ever given, which shows that the form is posted to the
  // identity provider without one.
  await openLogin({ ...OWN, googleRecaptcha: { enabled: true }, singleSignOn, socialSignOn });
  // Keeps the browser from leaving the page. The mock also records the form on which `submit` was
  // called, which is read from `contexts` below.
  const submit = vi.spyOn(HTMLFormElement.prototype, 'submit').mockImplementation(() => {});
  await fill(/^Email/, 'emma@example.com');
  await fill(/^Password/, 'groceries1');
  await clickButton('Sign In');
  await expect.poll(() => submit.mock.contexts.length).toBe(1);
  const form = submit.mock.contexts[0] as HTMLFormElement;
  expect([form.action, form.method, Object.fromEntries(new FormData(form))]).toEqual([
    'https://id.example/in',
    'post',
    {
      username: 'emma@example.com',
      password: 'groceries1',
      redirectTo: `https://id.example/back?rp=dunmore&relayState=${window.location.origin}${window.location.pathname}`,
    },
  ]);
  expect(document.getElementById('login-social-provider-google')?.textContent).toBe('Continue with Google');
  expect(document.getElementById('login-social-provider-apple')?.textContent).toBe('Sign in with Apple');
});

// "abc1" has a letter and a number but only 4 characters, while "abcdefgh" is long enough and
// lacks a number. The 65 letters lack one too, so their result shows that the length is checked
// before the pattern.
test.each([
  ['', 'A password is required'],
  ['abc1', 'Password must be 8 characters or more'],
  ['abcdefgh', 'Password must contain at least 1 letter and 1 number'],
  ['a'.repeat(65), 'Password must be 64 characters or less'],
  ['groceries1', true],
])('`newPasswordRule` returns for "%s": %s', (password, result) => {
  const config = { passwordMaxLength: 64, passwordMinLength: 8, passwordPattern: '(?=.*?[0-9])(?=.*?[a-zA-Z]).*' };
  expect(newPasswordRule(config)(password)).toBe(result);
});

test('the password page shows rejected passwords and saves a valid one', async () => {
  const { services } = openShop('/account/password', { profile: 'ownLogin', shopper: { signedIn: true } });
  const submit = await screen.findByRole<HTMLButtonElement>('button', { name: 'Change Password' });
  const logged = vi.spyOn(services.userAnalytics, 'logUserChangePassword');
  expect(submit.disabled).toBe(true);
  await fill(/^Current/, 'guess');
  await fill(/^New/, 'vegetables2');
  await fill(/^Confirm/, 'vegetables3');
  // The new passwords differ at this point and the button is enabled all the same, since the form
  // doesn't compare them.
  await expect.poll(() => submit.disabled).toBe(false);
  // Each round has a single mistake, so the message can be traced to it: first a wrong current
  // password with matching new ones, then the right one with a different confirmation.
  for (const [current, confirmed, message] of [
    ['guess', 'vegetables2', 'Your current password is incorrect.'],
    ['groceries1', 'vegetables3', 'The passwords do not match.'],
  ] as const) {
    await fill(/^Current/, current);
    await fill(/^Confirm/, confirmed);
    await userEvent.click(submit);
    await screen.findByText(message);
  }
  await fill(/^Confirm/, 'vegetables2');
  await userEvent.click(submit);
  await screen.findByText('Password changed successfully.');
  // Moves the focus after the form was emptied, which must not bring up the error for a missing
  // password.
  await userEvent.tab();
  expect((await field(/^New/)).value).toBe('');
  expect(screen.queryByText('A password is required')).toBeNull();
  // The two rejected submits before it aren't logged.
  expect(logged).toHaveBeenCalledOnce();
});

test('the forms of the login dialog share the email, even after a rejected request', async () => {
  const { sandbox, services } = await openLogin();
  const logged = vi.spyOn(services.userAnalytics, 'logUserChangePassword');
  await fill(/^Email/, 'emma@example.com');
  await clickButton('Forgot your password?');
  // Rejects the first request; the second click below gets through.
  sandbox.fail('PUT /user/password_reset', 429, 1, { message: 'Too many mails.' });
  await clickButton('Reset Password');
  await screen.findByText('Too many mails.');
  expect(document.activeElement).toBe(await field(/^Email/));
  await clickButton('Reset Password');
  await screen.findByText(/a mail with a link is on its way/);
  // Unlike on the password page, the rejected request is logged as well.
  expect(logged).toHaveBeenCalledTimes(2);
  await clickButton('Back to Login');
  await field(/^Password/);
  expect((await field(/^Email/)).value).toBe('emma@example.com');
  await userEvent.click(screen.getByRole('tab', { name: 'Register' }));
  await field(/^First name/);
  expect((await field(/^Email/)).value).toBe('emma@example.com');
});
