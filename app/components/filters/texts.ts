import { texts as above } from '../../shell/texts';
import { wording } from '../../shell/wording';

export const texts = wording(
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
  above,
);
