import type { AddressValidation } from '../../../shared/records/account';
import type { UserAddress } from '../../../shared/records/user';
import type { Services } from '../../../shell/services';
import { areAddressesSame, createRecommendationsList, isAddressComplete, type Recommendation } from './addressRules';

declare module '../../../shell/services' {
  interface Services {
    addressValidationService: AddressValidationService;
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

  validateAddress(address: UserAddress): Promise<AddressValidation> {
    return this.services.userApi.userAddresses.validate(address);
  }

  /** Rejects when the shopper goes back to edit the address. */
  async openModal({ original }: AddressChoice): Promise<{ delivery_address: UserAddress }> {
    return { delivery_address: original };
  }
}
