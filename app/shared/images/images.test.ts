import { expect, test } from 'vitest';
import type { StoreProduct } from '../records/product';
import { ImageURLService } from './imageURLService';

const tile = { small: "/milk & o'c.jpg", medium: null };
const milk = { images: { tile } } as StoreProduct;
const service = new ImageURLService();

test.each([
  ['a product', service.getProductImageURL(milk, 'small'), '/milk%20&%20o%27c.jpg'],
  ['a line of the cart', service.getProductImageURL({ store_product: milk }, 'small'), '/milk%20&%20o%27c.jpg'],
  ['a product without that size', service.getProductImageURL(milk, 'medium'), 'no-product-image.jpg'],
  ['a prescription', service.getProductImageURL({ ...milk, item_type: 'rx_product' }, 'small'), 'rx-default-image.png'],
  ['no product', service.getProductImageURL(null, 'small'), undefined],
  ['a recipe', service.getRecipeImageURL({ media: [{ image: { header: '/soup.jpg' } }] }), '/soup.jpg'],
  ['a recipe without a picture', service.getRecipeImageURL({}, 'rectangle'), 'no-recipe-image-rectangle.png'],
  ['no shape', service.getRecipeImageURL({}), undefined],
])('picture of %s', (_, url, expected) => {
  expect(url?.replace(/.*\/platform\/|\?.*/g, '')).toBe(expected);
});
