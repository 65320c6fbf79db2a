/*
 * Turns the configured checkout steps into the sorted list that the checkout shows, without steps
 * that the code doesn't know. The single entry "reservation" is expanded into its parts on the
 * way, and the final sort relies on their adjusted order numbers.
 */
import type { ClientConfig } from '../../../shell/config/config';
import { CHECKOUT_STEPS, RESERVATION_STEP_BREAKDOWN, type StepsStatuses } from '../core/steps';

export type StepName = keyof StepsStatuses;

type ConfiguredStep = ClientConfig['newCheckoutFlow']['checkoutPage']['stepsOrder'][number];
export type CheckoutStep = ConfiguredStep & { name: StepName };
export type NoteOptions = NonNullable<ConfiguredStep['options']>;

const KNOWN_STEPS: readonly string[] = Object.values(CHECKOUT_STEPS);

/** Returns the configured steps in order. "reservation" is replaced by several steps; those after it move back. */
export function getOrderedSteps(configured: readonly ConfiguredStep[]): CheckoutStep[] {
  const steps = configured.filter(({ name }) => {
    if (!KNOWN_STEPS.includes(name)) console.warn(`Unknown checkout step from config: ${name}`);
    return KNOWN_STEPS.includes(name);
  });
  const group = steps.find(({ name }) => name === CHECKOUT_STEPS.RESERVATION);
  if (!group) return sortSteps(steps);
  const offset = RESERVATION_STEP_BREAKDOWN.length - 1;
  // With cart 1, reservation 1 and contact 2, four parts give an offset of 3: the parts get 1 to 4
  // and contact moves to 5. Cart stays at 1 and precedes the first part, because `others` comes
  // first and the sort is stable.
  const others = steps
    .filter((step) => step !== group)
    .map((step) => (step.order > group.order ? { ...step, order: step.order + offset } : step));
  return sortSteps([
    ...others,
    ...RESERVATION_STEP_BREAKDOWN.map((name, index) => ({ name, order: group.order + index })),
  ]);
}

const sortSteps = (steps: readonly ConfiguredStep[]) =>
  [...steps].sort((one, other) => one.order - other.order) as CheckoutStep[];
