/*
 * Offers `AddressAutocomplete` as a widget and imports the component when the widget is loaded.
 * Just three props are passed on, so a selection made there isn't reported through a callback.
 */
import { createElement } from 'react';
import type { FeatureModule } from '../../../shell/services';

export const addressAutocompleteModule: FeatureModule = {
  name: 'app.component.AddressAutocompleteModule',
  widgets: {
    'react-address-autocomplete': async () => {
      const { AddressAutocomplete } = await import('./AddressAutocomplete');
      return {
        default: ({ selectId, ariaLabel, placeholder }) =>
          createElement(AddressAutocomplete, { selectId, ariaLabel, placeholder }),
      };
    },
  },
};
