import { wording } from '../../../shell/wording';
import { texts as above } from '../texts';

export const texts = wording(
  {
    addressAutocomplete: {
      loading: 'Loading...',
      noOptions: 'No addresses found',
      placeholder: 'Address or ZIP Code',
    },
    aria: {
      addressAutocompleteInstructions: 'Begin to type your address, and suggested address results will appear below.',
      addressAutocompleteResultsMessage: '${number} address results',
    },
  },
  above,
);
