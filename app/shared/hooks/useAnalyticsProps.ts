import { useServices } from '../../shell/services';
import type { StoreProduct } from '../records/product';

type Event = [category: string, action: string, label?: string, value?: unknown];

/** Props that make an element tell analytics of its clicks, beside what the element does itself. */
export function useAnalyticsProps() {
  const { analytics } = useServices();
  return {
    click: (...event: Event) => ({ onClickCapture: () => analytics.logEvent(...event) }),
    productClick: (product: StoreProduct, location: string) => ({
      onClickCapture: () => analytics.logProductClick(product, location),
    }),
  };
}
