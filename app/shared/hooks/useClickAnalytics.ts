import type { MouseEvent } from 'react';
import { useServices } from '../../shell/services';

export interface ClickAnalytics {
  category: string;
  label?: string;
  value?: unknown;
}

/** Tells analytics of clicks. */
export function useClickAnalytics() {
  const { analytics } = useServices();
  const logClickEvent = ({ category, label, value }: ClickAnalytics) =>
    analytics.logEvent(category, 'click', label, value);
  return {
    logClickEvent,
    /** A handler that tells analytics first, then does what the caller's own does. */
    createClickHandler: <Clicked extends Element>(
      data?: ClickAnalytics,
      handler?: (event: MouseEvent<Clicked>) => void,
    ) => {
      return (event: MouseEvent<Clicked>) => {
        if (data) logClickEvent(data);
        handler?.(event);
      };
    },
  };
}
