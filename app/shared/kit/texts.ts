export const kitTexts = {
  charactersLeft: '${count} characters left',
  close: 'Close',
  decrementItem: 'One less: ${label}',
  firstPage: 'First',
  incrementItem: 'One more: ${label}',
  lastPage: 'Last',
  next: 'Next',
  noMatches: 'Nothing found',
  page: 'Page',
  removeItem: 'Remove ${label}',
  starsOutOfFive: '${rating} out of 5 stars',
};
