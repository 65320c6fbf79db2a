import type { Department } from './department';

/** Subscriptions of the retailer that are ordered like products. They are not listed in the catalog. */
export const plans: Department = {
  name: 'Subscriptions',
  aisle: '',
  icon: '🎟️',
  kind: 'subscription',
  shelves: {
    Pickup: {
      description: 'Pick up your orders without a fee.',
      products: `
Free Pickup, One Year | each 49.00 | 🎟️
Free Pickup, Three Months | each 15.00 | 🎟️`,
    },
  },
};
