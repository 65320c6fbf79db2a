/**
 * Holds English texts. Plain quotes keep `${label}` and `${rating}` as literal placeholders.
 */
export const firstKitTexts = {
  close: 'Close',
  decrementItem: 'One less: ${label}',
  incrementItem: 'One more: ${label}',
  next: 'Next',
  page: 'Page',
  removeItem: 'Remove ${label}',
  starsOutOfFive: '${rating} out of 5 stars',
};
