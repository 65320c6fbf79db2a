/*
 * Defines the wording of the address fields on top of the parent's texts. The results message is a
 * template that depends on the number: `1 address result`, but `3 address results`.
 */
import { defineTexts } from '../../../shell/defineTexts';
import { texts as parentTexts } from '../texts';

export const texts = defineTexts(
  {
    addressAutocomplete: {
      loading: 'Loading...',
      noOptions: 'No addresses found',
      placeholder: 'Address or ZIP Code',
    },
    aria: {
      addressAutocompleteInstructions: 'Begin to type your address, and suggested address results will appear below.',
      addressAutocompleteResultsMessage: "${number} address ${number === 1 ? 'result' : 'results'}",
    },
  },
  parentTexts,
);
