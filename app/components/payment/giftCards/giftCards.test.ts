/*
 * Checks the gift card rules by calling the functions directly: allowed lengths, typed amounts and
 * the split of a total in cents. The last test opens an order page instead, to see the paid amount
 * as the shopper does.
 */
import { screen, within } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { ClientConfig } from '../../../shell/config/config';
import { openShop } from '../../../testing';
import { getCardAuthorization, getGiftCardPayments, parseAmount, validateGiftCard } from './giftCards';

// Lengths that rise by one read as a range, while [19, 16] is sorted and joined with "or". The
// string in the last row isn't an array, so any length passes.
test.each([
  [{ giftCardLengths: [16, 17, 18, 19] }, 15, 'Gift card must be 16 - 19 characters.'],
  [{ giftCardLengths: [19, 16] }, 15, 'Gift card must be 16 or 19 characters.'],
  [{ giftCardLengths: [19, 16] }, 19, null],
  [{ giftCardLengths: [8, 10], giftCardLength: 16 }, 16, 'Gift card must be 8 or 10 characters.'],
  [{ giftCardLength: 16 }, 16, null],
  [{ giftCardLength: 16 }, 15, 'Gift card must be 16 characters.'],
  [{}, 3, null],
  [{ giftCardLengths: '16' }, 3, null],
])('`validateGiftCard` with %o and a number of %i characters returns %s', (config, length, message) => {
  expect(validateGiftCard(config as ClientConfig, { card_number: '1'.repeat(length), amount: '5' })).toBe(message);
});

// "1.005" fails for its third decimal and "$10,50" for its comma; "0.00" has a valid form but is
// worth no cents.
test.each([
  ['10', '10'],
  [' $ 10.50', '10.50'],
  ['$.5', '.5'],
  ['abc', ''],
  ['-7', ''],
  ['$10,50', ''],
  ['1.005', ''],
  ['0.00', ''],
  ['$', ''],
])('`parseAmount` converts "%s" to "%s"', (typed, amount) => {
  expect(parseAmount(typed)).toBe(amount);
});

// After the first card 587 of 2587 cents remain, so the second pays 5.87 and the third nothing.
// Without a total each card pays in full.
test('gift card payments are limited to the total', () => {
  const cards = ['20', '100', '5'].map((amount) => ({ card_number: amount, amount }));
  const paid = (total?: string) => getGiftCardPayments(cards, total).map(({ amount }) => amount);
  expect(paid('25.87')).toEqual(['20.00', '5.87', '0.00']);
  expect(paid()).toEqual(['20.00', '100.00', '5.00']);
});

test.each([
  ['25.30', 1530],
  ['13.80', 1380],
])(
  '`getCardAuthorization` for a total of $22.00, gift cards of $10 and an amount of $%s returns %i cents',
  (authorized, expected) => {
    // 2530 isn't below 2200, so the card's 1000 is subtracted; 1380 is below and stays as it is.
    expect(getCardAuthorization(authorized, [{ card_number: '1', amount: '10' }], '22.00')).toBe(expected);
  },
);

test('the order page shows the amount paid by gift card', async () => {
  const { sandbox } = openShop('/account/order-history/order/7001', { shopper: { signedIn: 'emma' } });
  sandbox.changeOrder(7001, { gift_cards: [{ card_number: '6006491234567890', amount: '5' }] });
  const name = await screen.findByText('Gift Cards');
  within(name.parentElement as HTMLElement).getByText('-$5.00');
});
