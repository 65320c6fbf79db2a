import type { UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { validate } from '../../account/addresses/addressesApi';
import { createRecommendationsList, type Recommendation } from './addressRules';
import { texts } from './texts';

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    /** Asks the address book to open this address for editing. */
    editAddressItem: [item: { initialAddress: UserAddress }];
  }
}

export interface AddressChoice {
  original: UserAddress;
  recommended: Recommendation[];
  isValid: boolean;
}

/**
 * Validates an address on the server before it is saved, and lets the shopper choose between the entered and the
 * suggested form. Resolves to the chosen form, rejects if the shopper goes back to edit the address.
 */
export async function settleAddress(services: Services, address: UserAddress): Promise<UserAddress> {
  const { is_valid: isValid, suggestions } = await validate(services, address);
  const recommended = createRecommendationsList(suggestions, address);
  if (isValid && !recommended.length) return address;
  return services.modals.open(
    () => import('./AddressValidationDialog').then((code) => code.AddressValidationDialog),
    { original: address, recommended, isValid },
    { label: texts.addressValidation.validateModalHeading },
  ).result;
}
