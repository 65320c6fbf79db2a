/*
 * Keeps the stage of an order current by requesting it again after a delay. Each result is stored
 * as a new `tracked` object, which reruns the effect and so schedules the next request; there is
 * never a fixed interval. Polling ends once the stage is complete or cancelled, and doesn't start
 * for an unknown initial status.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import type { Id } from '../../../../shared/records/common';
import type { Order } from '../../../../shared/records/order';
import { useServices } from '../../../../shell/services';
import { Orders } from '../orders';
import { getStage, POLLED_STAGES, type Stage } from './orderStages';

const POLLING_INTERVAL = 60_000;
/** Each failure doubles the interval up to this limit. */
const MAX_POLLING_INTERVAL = 16 * POLLING_INTERVAL;

interface TrackedOrder {
  /** Missing for an unknown status. */
  stage?: Stage;
  /** Milliseconds until the next request. */
  timeout: number;
  error?: unknown;
}

/** Polls an order while the component is mounted. */
export function useOrderStage(
  orderId: Id,
  initialStatus: string | undefined,
  onOrderFetched?: (order: Order) => void,
): TrackedOrder {
  const orders = useServices().get(Orders);
  // Calls the latest callback without making it a dependency, so a parent that passes a new
  // function on each render doesn't restart the timer.
  const notify = useEffectEvent((order: Order) => onOrderFetched?.(order));
  const [tracked, setTracked] = useState<TrackedOrder>(() => {
    try {
      return { stage: getStage(initialStatus), timeout: POLLING_INTERVAL };
    } catch (error) {
      return { timeout: POLLING_INTERVAL, error };
    }
  });

  useEffect(() => {
    const { stage, timeout } = tracked;
    if (!stage || !POLLED_STAGES.includes(stage)) return;
    let isUnmounted = false;
    async function fetchOrder(): Promise<TrackedOrder> {
      try {
        const order = await orders.fetch(orderId, true);
        // Comes before `notify`, so an order with an unknown status counts as a failure and isn't
        // reported to the parent.
        const next = { stage: getStage(order.status), timeout: POLLING_INTERVAL };
        if (!isUnmounted) notify(order);
        return next;
      } catch (error) {
        console.warn(error, { timeout });
        // Keeps the last stage so that polling goes on. Repeated failures wait 2, 4, 8, 16 and
        // then again 16 minutes.
        return { stage, timeout: Math.min(timeout * 2, MAX_POLLING_INTERVAL), error };
      }
    }
    const timer = setTimeout(() => void fetchOrder().then((next) => !isUnmounted && setTracked(next)), timeout);
    return () => {
      // Clearing the timer can't recall a request already sent, so the flag drops its late result.
      // This also applies when the effect reruns for another order.
      isUnmounted = true;
      clearTimeout(timer);
    };
  }, [tracked, orderId, orders]);

  return tracked;
}
