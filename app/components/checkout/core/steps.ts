/** Steps of the new checkout. The configuration refers to these names and sets their order. */
export const CHECKOUT_STEPS = {
  BANNER: 'banner',
  CART: 'cart',
  CONTACT: 'contact',
  DELIVERY: 'delivery',
  ORDER_DELIVERY_INSTRUCTIONS: 'orderDeliveryInstructions',
  PAYMENT: 'payment',
  PICKUP: 'pickup',
  SCHEDULE: 'schedule',
  /** Stands for the steps in `RESERVATION_STEP_BREAKDOWN`. */
  RESERVATION: 'reservation',
} as const;
export type CheckoutStepName = (typeof CHECKOUT_STEPS)[keyof typeof CHECKOUT_STEPS];

export const RESERVATION_STEP_BREAKDOWN = ['pickup', 'delivery', 'banner', 'schedule'] as const;

/** `valid`: nothing is missing in the step. */
export type StepsStatuses = Record<Exclude<CheckoutStepName, 'reservation'>, { valid: boolean }>;

export const CHECKOUT_STEP_INITIAL_STATUS: StepsStatuses = {
  banner: { valid: true },
  cart: { valid: true },
  contact: { valid: false },
  delivery: { valid: false },
  orderDeliveryInstructions: { valid: false },
  payment: { valid: false },
  pickup: { valid: false },
  schedule: { valid: false },
};

/** Common props of all steps. A step saves its own data and reports it with further callbacks. */
export interface StepProps {
  /** True if the step is open. At most one is. */
  editMode: boolean;
  /** True if the step can't be opened. */
  hideChevron?: boolean;
  /** Opens the step. */
  edit: (opened: { step: CheckoutStepName }) => void;
  /** Closes the step without saving. `undefined` while required data is missing. */
  close?: () => void;
}
