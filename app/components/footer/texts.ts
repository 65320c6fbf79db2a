/**
 * Holds the order history label in a plain object without parents.
 */
export const footerTexts = {
  orderHistory: 'Order History',
};
