import type { CheckoutStepName } from '../core/steps';

export interface CheckoutPageProps {
  /** Opens by itself, once nothing is missing in the others. */
  initialStep: CheckoutStepName | null;
}

/** Everything that an order needs, on one page. */
export function CheckoutPage(_props: CheckoutPageProps) {
  return null;
}
