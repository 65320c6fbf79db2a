/*
 * Adds search and breadcrumb texts to those of the navigation, such as the back button's label.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    searchSpellCorrectionDisabled: 'Search instead for',
    aria: {
      breadcrumbTrail: 'breadcrumbs',
      searchCategories: 'search categories',
    },
  },
  parentTexts,
);
