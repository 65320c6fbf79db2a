import type { Profile } from './profile';

const steps = { hideTimeslot: false, timeslotSelectionAtCheckoutOnly: false };

/** Timeslots are reserved before the checkout. */
export const reserving: Profile = {
  config: { oneCart: { enabled: false }, shoppingContextProcess: { pickup: steps, delivery: steps } },
};
