/*
 * Compares `formatCurrency` with `Intl.NumberFormat` for US dollars, including strings, half
 * cents, floating point errors, negative amounts and thousands.
 */
import { expect, test } from 'vitest';
import { formatCurrency } from './currency';

test.each([0, 3.5, '12.50', 1.005, 8.345, 0.1 + 0.2, -0.5, 999.995, 1234567.891])(
  '`formatCurrency` formats %s like `Intl.NumberFormat`',
  (amount) => {
    const dollars = new Intl.NumberFormat('en-US', { style: 'currency', currency: 'USD' });
    expect(formatCurrency(amount)).toBe(dollars.format(Number(amount)));
  },
);
