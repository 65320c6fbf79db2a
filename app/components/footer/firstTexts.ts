/**
 * Holds one footer label in a plain object without parent texts.
 */
export const firstFooterTexts = {
  orderHistory: 'Order History',
};
