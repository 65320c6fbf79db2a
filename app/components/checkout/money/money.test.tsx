/*
 * Checks how raw amounts become fee lines and how finished lines are displayed. The fee tests call
 * the real `OrderFeesService`, so the expected labels and visibility depend on the shop
 * configuration and texts that `startServices` provides. The display test skips that service and
 * passes handwritten lines to `OrderTotals`.
 */
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { ServicesContext } from '../../../shell/services';
import { type ShopOptions, startServices } from '../../../testing';
import { OrderTotals } from './OrderTotals';
import { OrderFeesService } from './orderFeesService';

const fees = (profile?: ShopOptions) => startServices('/404', profile).services.get(OrderFeesService);

// `toMatchObject` ignores properties that a row doesn't name, so a hidden previous amount has to
// be written out as undefined. Arrays must have equal length, so a fee that should be hidden fails
// the test if it appears. In the composed case 2.50 + 1.10 gives 3.6, and the fee's own 9.99 is
// ignored.
test.each<[case_: string, amounts: object, type: string, lines: object[]]>([
  [
    'a discounted fee shows its previous amount',
    { service_fee: '3.99', original_service_fee: '5.99' },
    'delivery',
    [{ label: 'Service Fee', value: 3.99, previousValue: 5.99 }],
  ],
  [
    'a previous amount below the current one is hidden',
    { service_fee: '3.99', original_service_fee: '2.00' },
    'delivery',
    [{ label: 'Service Fee', value: 3.99, previousValue: undefined }],
  ],
  [
    'a service fee of zero is shown as free, a bag fee of zero is hidden',
    { service_fee: '0.00', bags_fee: '0.00' },
    'pickup',
    [{ label: 'Service Fee', value: 0, showFreeIfZero: true }],
  ],
  [
    'a composed fee is the sum of its subfees',
    { service_fee: '9.99', alcohol_service_fee: '2.50', in_store_service_fee: '1.10' },
    'delivery',
    [
      {
        label: 'Service Fee',
        value: 3.6,
        subItems: [
          { label: 'Alcohol Service Fee', value: 2.5 },
          { label: 'Grocery Service Fee', value: 1.1 },
        ],
      },
    ],
  ],
  [
    'the label of a fee depends on the shopping mode; disabled pickup fees are hidden',
    { delivery_fee: '2.95', pickup_fee: '1.00' },
    'pickup',
    [{ label: 'Pickup Fee', value: 2.95 }],
  ],
  [
    'a refunded fee does not show a previous amount of zero',
    { delivery_fee: '-1.00', original_delivery_fee: '0.00' },
    'delivery',
    [{ label: 'Delivery Fee', value: -1, previousValue: undefined }],
  ],
  [
    'invalid amounts are hidden',
    { service_fee: 'soon', original_service_fee: '2.00', bottle_deposit: '-1.00' },
    'pickup',
    [],
  ],
])('%s', (_, amounts, type, lines) => {
  // The leading undefined stands for a cart or an order without that group of amounts; it must be
  // skipped without an error.
  expect(fees().formattedFees([undefined, amounts as Record<string, string>], type)).toMatchObject(lines);
});

test('earlier sources of amounts take precedence', () => {
  // Both sources name the bag fee, and 0.10 wins because its source comes first. The null amount
  // must not break the merge.
  const [line] = fees().formattedFees([{ bags_fee: '0.10' }, { bags_fee: '0.50', healthy_tax: null }], 'pickup');
  expect(line).toMatchObject({ label: 'Bag Fee', value: 0.1 });
});

test('`OrderTotals` shows free, discounted and negative amounts', () => {
  const { services } = startServices('/404');
  render(
    <ServicesContext value={services}>
      <OrderTotals
        lineItems={[
          { type: 'value', label: 'Subtotal', value: '12.50' },
          { type: 'value', label: 'Coupons', value: -0.75 },
          { type: 'divider' },
          { type: 'value', label: 'Delivery', value: 0, previousValue: 3.99, showFreeIfZero: true },
          { type: 'value', label: 'Tip', value: 0 },
        ]}
      />
    </ServicesContext>,
  );
  // The divider has no definition, so five items give four texts. Zero reads "Free" for the
  // delivery line, which sets `showFreeIfZero`, and "$0.00" for the tip, which doesn't.
  expect(screen.getAllByRole('definition').map(({ textContent }) => textContent?.trim())).toEqual([
    '$12.50',
    '-$0.75',
    '$3.99 Free',
    '$0.00',
  ]);
});
