/*
 * Defines the labels of the search tabs, which `SearchService` reads in its constructor.
 */
import { texts as parentTexts } from '../../../shell/texts';
import { defineTexts } from '../../../shell/defineTexts';

export const texts = defineTexts(
  {
    searchTabs: {
      content: 'Content',
      products: 'Products',
      recipes: 'Recipes',
    },
  },
  parentTexts,
);
