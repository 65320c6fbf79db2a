/*
 * Defines the wording of the search suggestions; `${context}` and `${count}` remain placeholders.
 */
import { texts as above } from '../../../shell/texts';
import { wording } from '../../../shell/wording';

export const texts = wording(
  {
    searchInContext: 'In ${context}',
    aria: {
      suggestionsAvailable: '${count} results are available.',
    },
  },
  above,
);
