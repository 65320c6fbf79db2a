import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    added: 'Added',
    options: {
      addAnother: 'Add Another',
      anyNumber: 'Select any',
      exceededLength: 'Exceeded character limit: ${limit}',
      exceededMaximum: 'Exceeded maximum: ${limit}',
      optional: 'Optional',
      optionalUpTo: 'Optional - Maximum: ${limit}',
      required: 'Required',
      seeMore: 'See More',
      textRequired: 'Text required',
      upTo: 'Select up to ${limit}',
    },
  },
  above,
);
