/*
 * Maps the many order statuses of the server to the four stages that the tracker shows, and says
 * which stages form the progress line and which are polled.
 */
import type { OrderStatus } from '../../../../shared/records/order';

/** Stages of an order in the tracker. */
export const OrderTrackStage = {
  ORDER_PLACED: 'orderPlaced',
  IN_PROGRESS: 'inProgress',
  ORDER_COMPLETE: 'orderComplete',
  CANCELLED_STAGE: 'orderCancelled',
} as const;
export type Stage = (typeof OrderTrackStage)[keyof typeof OrderTrackStage];

const { ORDER_PLACED, IN_PROGRESS, ORDER_COMPLETE, CANCELLED_STAGE } = OrderTrackStage;

/**
 * Typed as a full record, so a status added to `OrderStatus` fails to compile until it gets a
 * stage.
 */
const ORDER_STATUS_STAGES: Record<OrderStatus, Stage> = {
  new: ORDER_PLACED,
  authapproved: IN_PROGRESS,
  autherror: IN_PROGRESS,
  authrequest: IN_PROGRESS,
  inprogress: IN_PROGRESS,
  loaded: IN_PROGRESS,
  unassigned: IN_PROGRESS,
  done: ORDER_COMPLETE,
  shipped: ORDER_COMPLETE,
  cancelled: CANCELLED_STAGE,
};

/**
 * The order matters: `OrderTrack` marks the steps with a lower index than the current one as done.
 */
export const PROGRESS_STAGES: readonly Stage[] = [ORDER_PLACED, IN_PROGRESS, ORDER_COMPLETE];
/** Stages that can still change. */
export const POLLED_STAGES: readonly Stage[] = [ORDER_PLACED, IN_PROGRESS];

/** Throws for an unknown status. */
export function getStage(status: string | undefined): Stage {
  // Accepts own keys only, so an inherited name such as 'toString' counts as unknown.
  const stage = Object.hasOwn(ORDER_STATUS_STAGES, status ?? '') && ORDER_STATUS_STAGES[status as OrderStatus];
  if (!stage) throw new Error(`Invalid order status: ${status}`);
  return stage;
}
