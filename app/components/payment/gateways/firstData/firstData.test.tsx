/*
 * Checks brand detection, the matching of responses to requests, and the whole form with a
 * rejected card. No JSONP script is really loaded: the tests intercept the append calls through
 * which the client adds its iframe and script, then deliver the response by calling callback
 * themselves.
 */
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { expect, test, vi } from 'vitest';
import { openGateway } from '../../testing';
import { FirstDataForm } from './FirstDataForm';
import { PayeezyClient } from './payeezy';

const NUMBER = '4000000000000127';

// Covers incomplete numbers, since the brand is shown during typing. A space or an unknown first
// digit gives no brand.
test.each([
  ['4', 'visa'],
  ['2720', 'mastercard'],
  ['37', 'American Express'],
  ['305', 'diners'],
  ['6511', 'discover'],
  ['35281', 'jcb'],
  ['4242 4', undefined],
  ['9', undefined],
])('the card number %s belongs to %s', (number, brand) => expect(new PayeezyClient('').identify(number)).toBe(brand));

test('a late response is ignored; an empty one ends the request', () => {
  const client = new PayeezyClient('pay.example');
  // With one of these missing, createToken would call back at once with status 400, and there
  // would be no pending request to test.
  for (const set of ['setApiKey', 'setJs_Security_Key', 'setTa_token', 'setAuth'] as const) client[set]('x');
  const number = Object.assign(document.createElement('input'), { value: '4242424242424242' });
  number.setAttribute('payeezy-data', 'cc_number');
  document.body.append(number);
  // The iframe never gets into the page, so its load event doesn't fire and the request stays
  // pending.
  const append = vi.spyOn(document.body, 'append').mockImplementation(() => {});
  const callback = vi.fn();
  client.createToken(callback);
  append.mockRestore();
  number.remove();
  const token = { value: '9999000000001117', cardholder_name: '', exp_date: '0330', type: 'visa' };
  // This token ends with 1117 but the pending card with 4242, so the response is taken for that of
  // an earlier card and the callback stays registered.
  client.callback({ status: 201, results: { token } });
  expect(callback).not.toHaveBeenCalled();
  // Without a token there are no digits to compare, so this response ends the request.
  client.callback({ status: 500 });
  expect(callback).toHaveBeenCalledExactlyOnceWith(500, {});
});

test('card data is sent once, to First Data only, and not kept in the page; a rejection shows their message', async () => {
  const sent: string[] = [];
  let frameWindow: Window | null = null;
  const append = document.body.append.bind(document.body);
  vi.spyOn(document.body, 'append').mockImplementation((node) => {
    append(node);
    const { contentDocument: page, contentWindow } = node as HTMLIFrameElement;
    // Nodes other than iframes have no contentDocument and need no interception.
    if (!page) return;
    frameWindow = contentWindow;
    // Records the URL at the moment of appending, because the client removes the src attribute
    // right afterwards.
    vi.spyOn(page.head, 'append').mockImplementation((script) => void sent.push((script as HTMLScriptElement).src));
  });
  const { checkoutNewCreditCard } = await openGateway(FirstDataForm, { signedIn: 'noah' }, 'firstData');
  const type = async (name: string, text: string) => userEvent.type(await screen.findByRole('textbox', { name }), text);
  await type('Card Number', NUMBER);
  await type('Card Holder Name', 'Noah & Co');
  await userEvent.selectOptions(screen.getByRole('combobox', { name: 'Select Month' }), '03');
  await userEvent.selectOptions(screen.getByRole('combobox', { name: 'Select Year' }), '30');
  await type('CVV Code', '123');
  await type('ZIP Code', '27701');
  await type('Card Description', 'Mine');
  const add = screen.getByRole('button', { name: 'Add your card' });
  // The second click must not send the card again.
  await userEvent.dblClick(add);
  await waitFor(() => expect(sent).toHaveLength(1));
  const { pathname, searchParams } = new URL(sent[0] ?? '');
  expect(pathname).toBe('/v1/securitytokens');
  expect(Object.fromEntries(searchParams)).toMatchObject({
    type: 'FDToken',
    'credit_card.type': 'visa',
    'credit_card.cardholder_name': 'Noah & Co',
    'credit_card.exp_date': '0330',
  });
  // The markup holds attributes and text but not the live values of inputs, so the number would
  // appear only if something had copied it there.
  expect(document.documentElement.outerHTML).not.toContain(NUMBER);

  // Strips the JSONP wrapper, meaning the function name with its bracket and the last two
  // characters, to get the JSON argument.
  const response = await (await fetch(sent[0] ?? '')).text();
  // The client is exposed on the iframe's window, where the real script would look for it.
  (frameWindow as Window | null)?.Payeezy?.callback(JSON.parse(response.slice('Payeezy.callback('.length, -2)));
  const error = await screen.findByText("Your card's security code is incorrect.");
  // Any change in the form clears the message.
  await type('CVV Code', '4');
  expect(error.textContent).toBe('');
  expect(checkoutNewCreditCard).toHaveBeenCalledExactlyOnceWith(false);
  expect(add.ariaBusy).toBeFalsy();
});
