export const firstProductTexts = {
  points: 'Points',
};

/** What screen readers say. */
export const firstProductAria = {
  cartIconButton: 'Open cart: There are ${itemCount} items in your ${context}',
};
