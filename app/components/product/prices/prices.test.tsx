/*
 * Checks the lines of text that `ProductPrices` renders for combinations of product, props,
 * loyalty card and shop configuration. Each row is rendered with its own services, and the
 * resulting elements are reduced to strings with a mark for their style. The texts include the
 * labels for screen readers, so a change of wording or spacing fails here too.
 */
import { render } from '@testing-library/react';
import { expect, test } from 'vitest';
import type { Auth } from '../../../platform/session/auth';
import { ServicesContext } from '../../../shell/services';
import { createServices } from '../../../shell/start';
import type { Priced } from './ProductPrice';
import { ProductPrices, type ProductPricesProps } from './ProductPrices';

const base: Priced = { base_price: 3 };
const sale: Priced = { ...base, sale_price: 2.5, sale_quantity: 1, uom_price: { price: 0.25, uom: 'oz' } };
/**
 * Keeps the sale price of 2.50, so the loyalty rows also show that the loyalty price takes
 * precedence, and the row with loyalty disabled can fall back to it.
 */
const loyalty: Priced = { ...sale, loyalty_price: 2, loyalty_quantity: 1 };
/**
 * Both the `custom` type and `has_pricing` are set, but `ProductPrice` looks just at `has_pricing`
 * together with `unitPrice`.
 */
const priced: Priced = { ...base, product_config: { config_type: 'custom', has_pricing: true, options: [] } };
// "~" marks a price that is struck through, "*" one with the loyalty icon.
const regularPrice = '~Original price: $3.00 / ea';

/**
 * A row holds the title, the product, the other props, the expected lines in order and,
 * optionally, the shopper's card and the loyalty setting. Without the last part the shopper has no
 * card and loyalty prices are enabled.
 */
const rows: [
  string,
  Priced,
  Omit<ProductPricesProps, 'product'>,
  string[],
  { hasCard?: boolean; isLoyaltyDisabled?: boolean }?,
][] = [
  ['the regular price', base, { label: 'From' }, ['From ', '$3.00 / ea']],
  ['a price without a unit', { ...base, display_uom: null }, {}, ['$3.00']],
  ['a price by weight', { ...base, display_uom: 'lb' }, { showEbtLabel: true }, ['$3.00 / lb, EBT']],
  [
    'a sale price after the regular price',
    sale,
    { showUom: true, showEbtLabel: true, label: 'Price' },
    [regularPrice, 'Current price: $2.50 / ea ($0.25/oz), EBT'],
  ],
  [
    'only the regular price if the sale price is 0',
    { ...sale, sale_price: 0 },
    { showUom: true },
    ['$3.00 / ea ($0.25/oz)'],
  ],
  [
    'a sale price for several items',
    { ...sale, sale_price: 5, sale_quantity: 2 },
    {},
    [regularPrice, 'Current price: 2 for $5.00'],
  ],
  [
    'a sale price for several pounds',
    { ...sale, display_uom: 'lb', sale_price: 5, sale_quantity: 2 },
    {},
    ['~Original price: $3.00 / lb', 'Current price: 2 lb for $5.00'],
  ],
  [
    'the loyalty price to shoppers with a card',
    loyalty,
    {},
    [regularPrice, '*Current price: $2.00 / ea'],
    { hasCard: true },
  ],
  [
    'both prices to shoppers without a card',
    loyalty,
    {},
    ['Original price: $3.00 / ea or', '*Current price: $2.00 / ea'],
  ],
  [
    'a suffix instead of the loyalty icon',
    loyalty,
    { loyaltyIcon: false, nonLoyaltySuffix: 'regular price' },
    ['Original price: $3.00 / ea regular price', 'Current price: $2.00 / ea'],
  ],
  [
    'the sale price if loyalty prices are disabled',
    loyalty,
    {},
    [regularPrice, 'Current price: $2.50 / ea'],
    { isLoyaltyDisabled: true },
  ],
  ['the price of a cart item with priced options', priced, { unitPrice: '7.5' }, ['$7.50 / ea']],
  [
    'the price of a cart item with priced options instead of the sale price',
    { ...priced, sale_price: 2.5 },
    { unitPrice: '7.5' },
    ['$7.50 / ea'],
  ],
  [
    'the regular price of a cart item without priced options',
    { ...sale, sale_price: null },
    { unitPrice: '7.5', showUom: true },
    ['$3.00 / ea'],
  ],
];

test.each(rows)(
  '`ProductPrices` shows %s',
  async (_, product, props, expected, { hasCard, isLoyaltyDisabled } = {}) => {
    const user = { loyalty_cards: hasCard ? [{ card_number: '1', primary_card: true }] : [] };
    // The cast allows an `auth` that has nothing but the user with the loyalty cards.
    const services = createServices({ auth: { user } as unknown as Auth });
    services.config.enableLoyaltyPricing = !isLoyaltyDisabled;
    const { container } = render(
      <ServicesContext value={services}>
        <ProductPrices product={product} {...props} />
      </ServicesContext>,
    );
    // The struck-through mark is derived from the class name, not from the computed style. A price
    // can carry both marks, and "~" would come first.
    const marks = (line: Element) =>
      (line.matches('.price-original') ? '~' : '') + (line.querySelector('.icon-loyalty-badge') ? '*' : '');
    // `.price` matches the outer span of a price but not its parts such as `price-amount`, so each
    // price gives one line. The elements come in document order, which makes the order of the
    // prices part of the check.
    const lines = [...container.querySelectorAll('.price-label, .price')];
    expect(lines.map((line) => marks(line) + line.textContent)).toEqual(expected);
  },
);
