import { useEffect, useEffectEvent, useState } from 'react';
import type { Id } from '../../../../shared/records/common';
import type { Order } from '../../../../shared/records/order';
import { useServices } from '../../../../shell/services';
import { Orders } from '../orders';
import { getStage, POLLED_STAGES, type Stage } from './orderStages';

const POLLING_INTERVAL = 60_000;
/** The pause after a failure is twice the one before, up to this. */
const MAX_POLLING_INTERVAL = 16 * POLLING_INTERVAL;

interface TrackedOrder {
  /** None for a status that no order can have. */
  stage?: Stage;
  /** Milliseconds until the server is asked again. */
  timeout: number;
  error?: unknown;
}

/** Follows an order while the page shows. A frequency of 0 never asks. */
export function useOrderStage(
  orderId: Id,
  initialStatus: string | undefined,
  frequency = POLLING_INTERVAL,
  onOrderFetched?: (order: Order) => void,
): TrackedOrder {
  const orders = useServices().get(Orders);
  const pause = Number.isInteger(frequency) && frequency >= 0 ? frequency : POLLING_INTERVAL;
  const tell = useEffectEvent((order: Order) => onOrderFetched?.(order));
  const [tracked, setTracked] = useState<TrackedOrder>(() => {
    try {
      return { stage: getStage(initialStatus), timeout: pause };
    } catch (error) {
      return { timeout: pause, error };
    }
  });

  useEffect(() => {
    const { stage, timeout } = tracked;
    if (!timeout || !stage || !POLLED_STAGES.includes(stage)) return;
    let isOver = false;
    async function ask(): Promise<TrackedOrder> {
      try {
        const order = await orders.fetch(orderId, true);
        const next = { stage: getStage(order.status), timeout: pause };
        if (!isOver) tell(order);
        return next;
      } catch (error) {
        console.warn(error, { timeout });
        return { stage, timeout: Math.min(timeout * 2, Math.max(MAX_POLLING_INTERVAL, pause)), error };
      }
    }
    const timer = setTimeout(() => void ask().then((next) => !isOver && setTracked(next)), timeout);
    return () => {
      isOver = true;
      clearTimeout(timer);
    };
  }, [tracked, orderId, orders, pause]);

  return tracked;
}
