import type { Profile } from './profile';

const steps = { hideTimeslot: false, timeslotSelectionAtCheckoutOnly: false };

/** A time slot is reserved while shopping, before the checkout. */
export const reserving: Profile = {
  config: { oneCart: { enabled: false }, shoppingContextProcess: { pickup: steps, delivery: steps } },
};
