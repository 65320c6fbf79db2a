/*
 * Maps four widget names to loaders that import `./widgets` when called and pass on one export as
 * `default`, so this module itself pulls in no component code.
 */
import type { FeatureModule } from '../../../shell/services';

const widgets = () => import('./widgets');

export const productModule: FeatureModule = {
  name: 'productModule',
  widgets: {
    'react-product-cell': () => widgets().then((code) => ({ default: code.ReactProductCell })),
    'react-product-price': () => widgets().then((code) => ({ default: code.ReactProductPrice })),
    'react-rating': () => widgets().then((code) => ({ default: code.ReactRating })),
    'react-nutrition': () => widgets().then((code) => ({ default: code.ReactNutrition })),
  },
};
