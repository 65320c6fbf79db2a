/*
 * Checks the fallbacks and the escaping of `ImageURLService` with one row per kind of record. The
 * URLs are computed while the table is built, before the tests run.
 */
import { expect, test } from 'vitest';
import type { StoreProduct } from '../records/product';
import { ImageURLService } from './imageURLService';

/**
 * The space and the quote have to be escaped, while `&` stays. The null size must lead to the
 * fallback image.
 */
const tile = { small: "/milk & o'c.jpg", medium: null };
const milk = { images: { tile } } as StoreProduct;
const service = new ImageURLService();

test.each([
  ['a product', service.getProductImageURL(milk, 'small'), '/milk%20&%20o%27c.jpg'],
  ['a cart item', service.getProductImageURL({ store_product: milk }, 'small'), '/milk%20&%20o%27c.jpg'],
  ['a product without an image in this size', service.getProductImageURL(milk, 'medium'), 'no-product-image.jpg'],
  ['a prescription', service.getProductImageURL({ ...milk, item_type: 'rx_product' }, 'small'), 'rx-default-image.png'],
  ['no product', service.getProductImageURL(null, 'small'), undefined],
  ['a recipe', service.getRecipeImageURL({ media: [{ image: { header: '/soup.jpg' } }] }), '/soup.jpg'],
  ['a recipe without an image', service.getRecipeImageURL({}, 'rectangle'), 'no-recipe-image-rectangle.png'],
  ['a recipe without an image and shape', service.getRecipeImageURL({}), undefined],
])('the image URL of %s is %s', (_, url, expected) => {
  // Reduces a built-in image to its file name, because the folder and query depend on the bundler.
  expect(url?.replace(/.*\/platform\/|\?.*/g, '')).toBe(expected);
});
