import type { Profile } from './profile';

/** Delivery and registration require a complete address instead of a postal code. */
export const fullAddress: Profile = {
  config: {
    collectAddressDuringRegistration: true,
    enableTrelliscoAddressAutocomplete: true,
    shoppingContextProcess: { delivery: { requireFullAddress: true } },
  },
};
