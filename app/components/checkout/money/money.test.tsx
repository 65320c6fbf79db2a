import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { ServicesContext } from '../../../shell/services';
import { type ShopOptions, startServices } from '../../../testing';
import { OrderTotals } from './OrderTotals';
import { OrderFeesService } from './orderFeesService';

const fees = (profile?: ShopOptions) => startServices('/404', profile).services.get(OrderFeesService);

test.each<[case_: string, amounts: object, type: string, lines: object[]]>([
  [
    'a fee with what it cost before',
    { service_fee: '3.99', original_service_fee: '5.99' },
    'delivery',
    [{ label: 'Service Fee', value: 3.99, previousValue: 5.99 }],
  ],
  [
    'a lower fee before is no news',
    { service_fee: '3.99', original_service_fee: '2.00' },
    'delivery',
    [{ label: 'Service Fee', value: 3.99, previousValue: undefined }],
  ],
  [
    'free service, but no free bags',
    { service_fee: '0.00', bags_fee: '0.00' },
    'pickup',
    [{ label: 'Service Fee', value: 0, showFreeIfZero: true }],
  ],
  [
    'a fee that is the sum of its parts',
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
    'the way of shopping names a fee; pickup fees are switched off',
    { delivery_fee: '2.95', pickup_fee: '1.00' },
    'pickup',
    [{ label: 'Pickup Fee', value: 2.95 }],
  ],
  [
    'a fee given back was never free before',
    { delivery_fee: '-1.00', original_delivery_fee: '0.00' },
    'delivery',
    [{ label: 'Delivery Fee', value: -1, previousValue: undefined }],
  ],
  ['what is no amount', { service_fee: 'soon', original_service_fee: '2.00', bottle_deposit: '-1.00' }, 'pickup', []],
])('%s', (_, amounts, type, lines) => {
  expect(fees().formattedFees([undefined, () => amounts as Record<string, string>], type)).toMatchObject(lines);
});

test('an earlier source holds over a later one', () => {
  const [line] = fees().formattedFees([{ bags_fee: '0.10' }, { bags_fee: '0.50', healthy_tax: null }], 'pickup');
  expect(line).toMatchObject({ label: 'Bag Fee', value: 0.1 });
});

test('totals show what is free, what was dearer, and what is taken off', () => {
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
  expect(screen.getAllByRole('definition').map(({ textContent }) => textContent?.trim())).toEqual([
    '$12.50',
    '-$0.75',
    '$3.99 Free',
    '$0.00',
  ]);
});
