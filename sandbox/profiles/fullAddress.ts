import type { Profile } from './profile';

/** Deliveries need a whole address, not just a postal code; the sign-up asks for it too. */
export const fullAddress: Profile = {
  config: {
    collectAddressDuringRegistration: true,
    enableTrelliscoAddressAutocomplete: true,
    shoppingContextProcess: { delivery: { requireFullAddress: true } },
  },
};
