import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    searchSpellCorrectionDisabled: 'Search instead for',
    aria: {
      breadcrumbTrail: 'breadcrumbs',
      searchCategories: 'search categories',
    },
  },
  above,
);
