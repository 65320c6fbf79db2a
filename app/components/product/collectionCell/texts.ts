/*
 * Adds the labels with a count, whose `${itemCount}` `templateAsString` fills in later.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../../lists/saved/texts';

export const texts = defineTexts(
  {
    addXItem: 'Add ${itemCount} Item',
    addXItems: 'Add ${itemCount} Items',
  },
  parentTexts,
);
