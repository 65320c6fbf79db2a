import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    /** Announced before the sort select; only for screen readers. */
    facetedFilterScreenReaderText: '',
    minimize: 'Minimize',
  },
  parentTexts,
);
