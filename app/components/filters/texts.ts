/*
 * Defines the labels of the filter controls on top of the shell's texts. `${sort}` and `${name}`
 * stand in single quotes, so they stay placeholders here.
 */
import { defineTexts } from '../../shell/defineTexts';
import { texts as parentTexts } from '../../shell/texts';

export const texts = defineTexts(
  {
    applyFilters: 'Apply Filters',
    moreFilters: 'More Filters',
    sort: 'Sort',
    aria: {
      sortAndReload: '${sort} ${name} and reload page',
      toggleFilters:
        'Toggle Product Filters. Choosing a filter will refresh the search results and show updated products',
    },
  },
  parentTexts,
);
