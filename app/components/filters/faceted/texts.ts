import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    /** Before the choice of sorting; for assistive technology only. */
    facetedFilterScreenReaderText: '',
    minimize: 'Minimize',
  },
  above,
);
