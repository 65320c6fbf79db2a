/** What a shopper settles on his way to an order, on one page. The configuration names them and their order. */
export const CHECKOUT_STEPS = {
  BANNER: 'banner',
  CART: 'cart',
  CONTACT: 'contact',
  DELIVERY: 'delivery',
  ORDER_DELIVERY_INSTRUCTIONS: 'orderDeliveryInstructions',
  PAYMENT: 'payment',
  PICKUP: 'pickup',
  SCHEDULE: 'schedule',
  /** Stands for several: where, from which store and when. */
  RESERVATION: 'reservation',
} as const;
export type CheckoutStepName = (typeof CHECKOUT_STEPS)[keyof typeof CHECKOUT_STEPS];

export const RESERVATION_STEP_BREAKDOWN = ['pickup', 'delivery', 'banner', 'schedule'] as const;

/** Whether nothing is missing in a step. */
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

/** What the page gives every step. A step saves what belongs to it, and tells the page through callbacks of its own. */
export interface StepProps {
  /** The step is open. The page keeps at most one open. */
  editMode: boolean;
  /** It can't be opened now. */
  hideChevron?: boolean;
  /** Asks the page to open it. */
  edit: (opened: { step: CheckoutStepName }) => void;
  /** Leaves the open step as it was. Absent while something is missing in it. */
  close?: () => void;
}
