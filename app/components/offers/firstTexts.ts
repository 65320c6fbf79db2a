/**
 * Holds two offer texts in a plain object.
 */
export const firstOffersTexts = {
  clipped: 'Clipped',
  customer: 'customer',
};
