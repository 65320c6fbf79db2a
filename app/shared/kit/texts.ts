export const kitTexts = {
  charactersLeft: '${count} characters left',
  firstPage: 'First',
  lastPage: 'Last',
  noMatches: 'Nothing found',
};
