import { useServices } from '../../shell/services';
import type { StoreProduct } from '../records/product';

type Event = [category: string, action: string, label?: string, value?: unknown];

/** Returns props that log clicks on an element to analytics. They don't replace `onClick`. */
export function useAnalyticsProps() {
  const { analytics } = useServices();
  return {
    click: (...event: Event) => ({ onClickCapture: () => analytics.logEvent(...event) }),
    productClick: (product: StoreProduct, location: string) => ({
      onClickCapture: () => analytics.logProductClick(product, location),
    }),
  };
}
