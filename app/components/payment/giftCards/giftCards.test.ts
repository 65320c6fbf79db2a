import { expect, test } from 'vitest';
import type { ClientConfig } from '../../../shell/config/config';
import { faultOf } from './giftCards';

test.each([
  [{ giftCardLengths: [16, 17, 18, 19] }, 15, 'Gift card must be 16 - 19 characters.'],
  [{ giftCardLengths: [19, 16] }, 15, 'Gift card must be 16 or 19 characters.'],
  [{ giftCardLengths: [19, 16] }, 19, null],
  [{ giftCardLengths: [8, 10], giftCardLength: 16 }, 16, 'Gift card must be 8 or 10 characters.'],
  [{ giftCardLength: 16 }, 16, null],
  [{ giftCardLength: 16 }, 15, 'Gift card must be 16 characters.'],
  [{}, 3, null],
  [{ giftCardLengths: '16' }, 3, null],
])('with %o a number of %i characters: %s', (config, length, fault) => {
  expect(faultOf(config as ClientConfig, { card_number: '1'.repeat(length), amount: '5' })).toBe(fault);
});
