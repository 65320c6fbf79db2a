import type { UserAddress } from '../../../shared/records/user';
import type { CartCompareResult } from '../compare/compareCartService';

export interface TimeslotSelectorsProps {
  /** Where the order goes to, where that isn't the shopper's own context. */
  address?: UserAddress;
  /** Without it the timeslots are only looked at. */
  timeslotsAreSelectable: boolean;
  filterBlackouts?: boolean;
  isCondensed?: boolean;
  /** A timeslot is reserved. */
  navigateToNextStep?: () => void;
  navigateToNextStepFailed?: () => void;
  onLoad?: () => void;
  onReady?: () => void;
  /** Of the list or of a reservation. */
  onError?: (failure: unknown) => void;
  onAfterCartCompareConfirm?: (comparison: CartCompareResult) => void;
}

/** The times at which orders can be had, for the shopper to reserve one. None show yet. */
export function TimeslotSelectors(_: TimeslotSelectorsProps) {
  return null;
}
