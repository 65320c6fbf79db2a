/*
 * Wraps five product components with `ofMarkup`, passing along the prop names for each. An import
 * of this module brings in all five components, whichever one is wanted, so `productModule` defers
 * it until a widget is requested.
 */
import { ofMarkup } from '../../../shared/widgets/ofMarkup';
import { ProductCell } from '../cell/ProductCell';
import { Nutrition } from '../nutrition/Nutrition';
import { ProductPrice } from '../prices/ProductPrice';
import { ProductRating } from '../ratings/ProductRating';
import { UserReviews } from '../reviews/UserReviews';

export const ReactProductCell = ofMarkup(ProductCell, ['product']);

export const ReactProductPrice = ofMarkup(ProductPrice, [
  'product',
  'unitPrice',
  'showUom',
  'showEbtLabel',
  'inline',
  'label',
  'loyaltyPricingEnabled',
  'hasLoyaltyCard',
  'loyaltyIcon',
  'i18n',
]);

export const ReactRating = ofMarkup(ProductRating, ['ratingAverage', 'ratingCount', 'showAverage', 'clickable']);

export const ReactUserReviews = ofMarkup(UserReviews, [
  'reviewType',
  'entityId',
  'entityExtId',
  'perPage',
  'showPaging',
]);

export const ReactNutrition = ofMarkup(Nutrition, [
  'amount',
  'perContainer',
  'fields',
  'secondaryFields',
  'nutritionDisclaimer',
  'footnote',
  'fullWidth',
  'i18n',
]);
