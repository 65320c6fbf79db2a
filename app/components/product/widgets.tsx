/*
 * Wraps product components as widgets for use in markup, each with the list of props that markup
 * may set. A prop added to a component has to be listed here as well before markup can use it.
 */
import { createMarkupWidget } from '../../shared/widgets/createMarkupWidget';
import { lazyComponent } from '../../shell/lazyLoading';
import { Nutrition } from './nutrition/Nutrition';
import { ProductPrice } from './prices/ProductPrice';
import { ProductRating } from './ratings/ProductRating';
import { UserReviews } from './reviews/UserReviews';

/**
 * The cell's code is imported on demand, and `then` picks the named export.
 */
const ProductCellById = lazyComponent(() => import('./cellKit/ProductCellById').then((code) => code.ProductCellById));

/** Markup can only change the content of the cell. Callbacks and cart state come from the shop. */
export const ReactProductCell = createMarkupWidget(ProductCellById, [
  'product',
  'variant',
  'aisle',
  'offerBadge',
  'price',
  'priceAlert',
  'rating',
  'relatedProduct',
  'salesTag',
  'saveForLaterList',
  'tags',
  'unitSize',
]);

export const ReactItemTile = createMarkupWidget(
  lazyComponent(() => import('./itemTile/ItemTileById').then((code) => code.ItemTileById)),
  ['item'],
);

export const ReactProductPrice = createMarkupWidget(ProductPrice, [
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

export const ReactRating = createMarkupWidget(ProductRating, [
  'ratingAverage',
  'ratingCount',
  'showAverage',
  'clickable',
]);

/**
 * `onShowAllClick` is left out because it is a callback. `UserReviews` is lazy already, so it
 * needs no wrapper here.
 */
export const ReactUserReviews = createMarkupWidget(UserReviews, [
  'reviewType',
  'entityId',
  'entityExtId',
  'perPage',
  'showPaging',
]);

/**
 * Imported directly, so its code loads together with this module.
 */
export const ReactNutrition = createMarkupWidget(Nutrition, [
  'amount',
  'perContainer',
  'fields',
  'secondaryFields',
  'nutritionDisclaimer',
  'footnote',
  'fullWidth',
  'i18n',
]);
