/*
 * Checks the product helpers with a table of named cases and one separate test. The results are
 * computed while the table is built, and a single shared body compares each with its expected
 * value. Small builders supply the fields that a case varies, and `config` and `lang` come from
 * one `createServices` call that the cases share. The overlay test stands apart because it
 * replaces `Math.random`.
 */
import { expect, test, vi } from 'vitest';
import type { ProductConfig, ProductOffer, StoreProduct } from '../../../shared/records/product';
import { createServices } from '../../../shell/start';
import {
  adjustPromoEndDate,
  formatRewardAmount,
  getOfferPoints,
  getPriceLabel,
  getProductCellBadge,
  getProductTitle,
  getTagBadges,
  getUnclippedCoupons,
  rollOverlayChance,
} from './cellHelpers';
import { isProductAvailable, isPseudoProduct } from './products';

const { config, lang } = createServices();
/**
 * Later fields win, so a case can override the defaults: `offer({ id: 2 })` is still a coupon, but
 * with another id.
 */
const offer = (fields: Partial<ProductOffer>) => ({ id: 1, offer_type: 'coupon', ...fields });
const bananas = { name: 'Bananas', display_uom: 'ea' } as StoreProduct;
/**
 * Called without a level, it passes `stock_level: undefined`, which covers the unknown stock
 * level.
 */
const stock = (stock_level?: 2 | 3, enableOutOfStockUIBehaviour = true) =>
  isProductAvailable({ availability: { stock_level } }, { enableOutOfStockUIBehaviour });
const label = (has_pricing: boolean) => getPriceLabel({ config_type: 'custom', has_pricing } as ProductConfig);
/**
 * The date is the first of a month, so going back a day must also change the month: 1 March
 * becomes 28 February.
 */
const sale = (hasTLSaleEndDate: boolean) => adjustPromoEndDate('2026-03-01T00:00:00', { hasTLSaleEndDate });

// A helper that throws here stops the whole file from loading instead of failing a single case,
// because its call is an argument of the table.
test.each<[string, unknown, unknown]>([
  ['custom item', [isPseudoProduct('Milk'), isPseudoProduct(bananas)], [true, false]],
  ['stock', [stock(2), stock(3), stock(), stock(3, false)], [true, false, true, true]],
  ['points', getOfferPoints([offer({ points: null }), offer({ points: 50 }), offer({ points: 20 })]), 50],
  ['no points', getOfferPoints([offer({})]), null],
  [
    'coupons',
    getUnclippedCoupons([offer({ clipped: true }), offer({ offer_type: 'offer' }), offer({ id: 2 })]),
    [offer({ id: 2 })],
  ],
  [
    'badge with a custom name',
    getProductCellBadge({ customBadge: 'BOGO', hasOfferPoints: true, hasLoyaltyPoints: true }),
    'bogo-badge',
  ],
  [
    'badge for points',
    getProductCellBadge({ hasOffer: true, hasOfferPoints: true, hasLoyaltyPoints: true }),
    'points-badge',
  ],
  ['badge for an offer', getProductCellBadge({ hasOffer: true, hasOfferPoints: true }), 'offer-badge'],
  ['price label', [label(true), label(false), getPriceLabel(null)], ['From', 'Price', 'Price']],
  ['title', getProductTitle(bananas, lang), 'Bananas'],
  [
    'title with weight',
    getProductTitle({ ...bananas, average_weight: 1.25, average_uom: 'lb' }, lang),
    'Bananas (Avg. 1.25lb)',
  ],
  ['rewards', [2, 1.5, 0.5, 0.29, 0.05].map(formatRewardAmount), ['$2', '$1.5', '50¢', '29¢', '5¢']],
  ['tags', getTagBadges(['organic', 'new'], config.tags), [{ background: '#702B63', icon: 'o', name: 'Organic' }, {}]],
  ['last day of a promotion', [sale(true), sale(false)], ['2026-02-28T00:00:00', '2026-03-01T00:00:00']],
])('product helpers: %s', (_, result, expected) => {
  expect(result).toEqual(expected);
});

test('`rollOverlayChance` calls `Math.random` only for chances between 0 and 1', () => {
  const random = vi.spyOn(Math, 'random').mockReturnValue(0.15);
  expect([rollOverlayChance(true, 1, 0.15), rollOverlayChance(true, 0, 1), rollOverlayChance(false, 1)]).toEqual([
    true,
    false,
    false,
  ]);
  // Has to come before the next calls, which do roll: the spy counts calls from its creation.
  expect(random).not.toHaveBeenCalled();
  // With the roll fixed at 0.15, a last argument of 0.15 gives true and 0.14 gives false, so a
  // roll equal to the chance counts as a hit.
  expect([rollOverlayChance(false, 1, 0.15), rollOverlayChance(false, 1, 0.14)]).toEqual([true, false]);
  random.mockRestore();
});
