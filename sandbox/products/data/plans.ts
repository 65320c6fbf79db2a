import type { Department } from './department';

/** The retailer's own subscriptions, as they are ordered with groceries. They stand on no shelf. */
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
