import type { ComponentType } from 'react';
import { Nutrition } from '../nutrition/Nutrition';
import { ProductPrice } from '../prices/ProductPrice';
import { ProductRating } from '../ratings/ProductRating';

type Attributes = Record<string, string>;

/** Attributes of markup are texts: numbers, flags and records stand in them as JSON. Only the named ones are taken. */
function ofMarkup<Props extends object>(Component: ComponentType<Props>, names: (keyof Props & string)[]) {
  return function ProductWidget(attributes: Attributes) {
    const given = names.filter((name) => attributes[name] !== undefined);
    const props = Object.fromEntries(given.map((name) => [name, read(attributes[name] ?? '')]));
    return <Component {...(props as Props)} />;
  };
}

function read(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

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
