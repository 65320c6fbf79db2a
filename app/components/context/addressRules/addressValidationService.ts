import type { Id } from '../../../shared/records/common';
import type { AddressValidation, UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { validate } from '../../account/addresses/addressesApi';
import { areAddressesSame, createRecommendationsList, isAddressComplete, type Recommendation } from './addressRules';
import { texts } from './texts';

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    /** Asks the address book to open this address for editing. */
    editAddressItem: [item: { itemId?: Id; initialAddress: UserAddress }];
  }
}

export interface AddressChoice {
  original: UserAddress;
  recommended: Recommendation[];
  isValid: boolean;
}

/**
 * Validates an address on the server before it is saved, and lets the shopper choose between the entered and the
 * suggested form.
 */
export class AddressValidationService {
  readonly createRecommendationsList = createRecommendationsList;
  readonly areAddressesSame = areAddressesSame;
  readonly isAddressComplete = isAddressComplete;

  constructor(private readonly services: Services) {}

  /** Resolves to the chosen form of the address. Rejects if the shopper goes back to edit it. */
  async settleAddress(address: UserAddress): Promise<UserAddress> {
    const { is_valid: isValid, suggestions } = await this.validateAddress(address);
    const recommended = createRecommendationsList(suggestions, address);
    if (isValid && !recommended.length) return address;
    const { delivery_address } = await this.openModal({ original: address, recommended, isValid });
    return delivery_address;
  }

  validateAddress(address: UserAddress): Promise<AddressValidation> {
    return validate(this.services, address);
  }

  /** Resolves to the chosen form of the address. Rejects if the shopper goes back to edit it. */
  openModal(choice: AddressChoice): Promise<{ delivery_address: UserAddress }> {
    const { modals } = this.services;
    return modals.open(() => import('./AddressValidationDialog').then((code) => code.AddressValidationDialog), choice, {
      label: texts.addressValidation.validateModalHeading,
    }).result;
  }
}
