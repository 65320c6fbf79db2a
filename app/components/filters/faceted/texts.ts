import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    /** Before the choice of sorting; for assistive technology only. */
    facetedFilterScreenReaderText: '',
    minimize: 'Minimize',
  },
  parentTexts,
);
