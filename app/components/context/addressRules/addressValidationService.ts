import type { Id } from '../../../shared/records/common';
import type { AddressValidation, UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { validate } from '../../account/addresses/addressesApi';
import { areAddressesSame, createRecommendationsList, isAddressComplete, type Recommendation } from './addressRules';
import { texts } from './texts';

declare module '../../../shell/rootScope' {
  interface Broadcasts {
    /** The shopper wants to change that address: the address book opens it. */
    editAddressItem: [item: { itemId?: Id; initialAddress: UserAddress }];
  }
}

export interface AddressChoice {
  original: UserAddress;
  recommended: Recommendation[];
  isValid: boolean;
}

/** Lets the server look over an address before it is saved, and the shopper choose between both forms of it. */
export class AddressValidationService {
  readonly createRecommendationsList = createRecommendationsList;
  readonly areAddressesSame = areAddressesSame;
  readonly isAddressComplete = isAddressComplete;

  constructor(private readonly services: Services) {}

  /** The address in the form that the shopper settles on; rejects when he goes back to edit it. */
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

  /** Gives the entered address in the form that was chosen; rejects when the shopper goes back to edit it. */
  openModal(choice: AddressChoice): Promise<{ delivery_address: UserAddress }> {
    const { modals } = this.services;
    return modals.open(() => import('./AddressValidationDialog').then((code) => code.AddressValidationDialog), choice, {
      label: texts.addressValidation.validateModalHeading,
    }).result;
  }
}
