/*
 * Checks what shoppers see of a loyalty card and of product points under different retailer
 * settings. Each row of the tables pairs a configuration and a card with the expected text and
 * picture or ring. `show` renders the element with services built from that configuration, and the
 * assertions read the resulting DOM. Expected barcodes come from `drawBarcode` itself, so these
 * tests cover the choice of value and options, not the drawing.
 */
import { render, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { expect, onTestFinished, test } from 'vitest';
import type { LoyaltyCard as Card } from '../../../shared/records/loyalty';
import type { ConfigLayer } from '../../../shell/config/config';
import { ServicesContext } from '../../../shell/services';
import { startServices } from '../../../testing';
import { ProductPoints } from '../LoyaltyWidgets';
import { CardPoints } from './CardPoints';
import { drawBarcode } from './drawBarcode';
import { LoyaltyBarcode } from './LoyaltyBarcode';

/**
 * The component reads its settings from the services in the context, so each call starts its own.
 * Unmounting at the end keeps one row's elements out of the next row's `screen` queries.
 */
function show(element: ReactElement, config: ConfigLayer = {}) {
  const { services } = startServices('/404', { profile: { config } });
  const page = render(<ServicesContext value={services}>{element}</ServicesContext>);
  onTestFinished(page.unmount);
  return page.container;
}

/**
 * Must equal the default options, because the rows without their own configuration compare their
 * pictures with it.
 */
const UPC = { format: 'UPC', flat: true, displayValue: false };
const CODE39 = { format: 'CODE39', flat: true, displayValue: false };
/**
 * Turns the number 12 into 712 and then `*712*` for the scanner, while the label still shows 12
 * because the prefix is hidden.
 */
const wrapped = { prepend: { prefix: '7', visible: false }, wrapWithAsterisks: true };
/**
 * Its last digit is a valid UPC check digit: 3 × 24 + 25 = 97, and 3 more make 100. A number that
 * fails this check can't be encoded.
 */
const card: Card = { card_number: '412345678903' };
const business = { ...card, barcode_number: '498765432103' };

test.each<[string, ConfigLayer, Card, useNumber: boolean, picture: string | undefined, label: string]>([
  ['the card number', {}, card, false, drawBarcode('412345678903', UPC), '412345678903'],
  ['a separate barcode number', {}, business, false, drawBarcode('498765432103', UPC), '412345678903'],
  ['the barcode number as label', {}, business, true, drawBarcode('498765432103', UPC), '498765432103'],
  ['no barcode for an invalid number', {}, { card_number: '12' }, false, undefined, '12'],
  [
    'prefix and asterisks',
    { loyaltyBarcode: { formatting: wrapped, jsBarcodeOptions: CODE39 } },
    { card_number: '12' },
    false,
    drawBarcode('*712*', CODE39),
    '12',
  ],
  [
    "the server's image",
    { useLoyaltyBarcodeComponent: false },
    { ...card, barcode_image: 'data:image/png,bars' },
    false,
    'data:image/png,bars',
    '412345678903',
  ],
  [
    "no barcode without the server's image",
    { useLoyaltyBarcodeComponent: false },
    card,
    false,
    undefined,
    '412345678903',
  ],
])('`LoyaltyBarcode` shows %s', (_, config, shown, useNumber, picture, label) => {
  const container = show(<LoyaltyBarcode card={shown} useBarcodeNumberLabel={useNumber} />, config);
  // A missing image or attribute becomes `undefined`, which is how the table marks rows without a
  // barcode.
  expect(screen.queryByRole('img', { name: 'Barcode' })?.getAttribute('src') ?? undefined).toBe(picture);
  expect(container.textContent).toBe(label);
});

const steps = { hasLoyaltyIncrement: true, loyaltyPointsMultiplier: 1 };
/**
 * Two steps of 100 are complete and 50 points of the third are collected, so 50 are missing and
 * the ring stands at 50.
 */
const saver: Card = { ...card, points_balance: 250, points_increment: 100, earnings_increment: 1 };

// A balance of 200 starts a new step, with 100 missing and the ring at 0. With 1234.5 the ring
// keeps the fraction, 34.5, while the text cuts it off to 1,234.
test.each<[string, ConfigLayer, Card, text: string, ring: string | undefined]>([
  ['the missing points', steps, saver, 'You need 50 more points to redeem $1.00.', '50'],
  [
    'a full step right after a reward',
    steps,
    { ...saver, points_balance: 200 },
    'You need 100 more points to redeem $1.00.',
    '0',
  ],
  ['nothing without steps', steps, { ...saver, points_increment: 0 }, '', undefined],
  [
    'only points without steps',
    { ...steps, hasLoyaltyPoints: true },
    { ...saver, points_increment: 0 },
    '250 MY POINTS',
    undefined,
  ],
  [
    'the redeemable amount',
    { ...steps, loyaltyPreferRedeemPoints: true },
    { ...saver, earnings: 2, previous_points_increment: 200 },
    'Redeem 200 points for $2.00 off',
    '50',
  ],
  [
    'the balance',
    { hasLoyaltyPoints: true },
    { ...saver, expiry_date: 'in May' },
    'You currently have 250 pointsExpires: in May',
    undefined,
  ],
  [
    'the balance and the value of a step',
    { ...steps, hasLoyaltyPoints: true, loyaltyPreferRedeemPoints: true },
    { ...saver, points_balance: 1234.5, earnings: 12, previous_points_increment: 1200 },
    'Redeem 1200 points for $12.00 off1,234 MY POINTS100 Pt. = $1.00',
    '34.5',
  ],
])('`CardPoints` shows %s', (_, config, shown, text, ring) => {
  const container = show(<CardPoints card={shown} />, config);
  // Compares the whole text, so an unexpected extra section fails the row too.
  expect(container.textContent).toBe(text);
  expect(screen.queryByRole('progressbar')?.getAttribute('aria-valuenow') ?? undefined).toBe(ring);
});

test('a product shows points and end date of its first offer with points', () => {
  // The first offer has null points and the second has none, so both are passed over and the third
  // supplies 40 points and the date.
  const offers = [
    { id: 1, offer_type: 'offer', points: null },
    { id: 3, offer_type: 'coupon' },
    { id: 2, offer_type: 'offer', points: 40, end_date: '2031-10-05T00:00:00' },
  ];
  expect(show(<ProductPoints product={{ offers }} />, { hasLoyaltyPoints: true }).textContent).toBe(
    ' 40 PointsEnds Oct 5',
  );
  // The same offers show nothing unless the retailer has turned on loyalty points.
  expect(show(<ProductPoints product={{ offers }} />).textContent).toBe('');
});
