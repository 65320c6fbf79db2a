import { useClickAnalytics } from '../../../../shared/hooks/useClickAnalytics';
import { Button } from '../../../../shared/kit/Button';
import type { Order } from '../../../../shared/records/order';
import { useServices } from '../../../../shell/services';
import { texts } from '../texts';

/** Leads to the page where the shopper asks for more goods. */
export function RequestAddOn({ order }: { order: Order }) {
  const { router } = useServices();
  const { createClickHandler } = useClickAnalytics();
  const { disclaimer, headline, requestAddOn } = texts.orderAddOn;
  return (
    <div className="order-add-on">
      <div>
        {!order.additional_order_items?.length && <strong>{headline}</strong>}
        <p>{disclaimer}</p>
      </div>
      <Button
        variant="outline"
        onClick={createClickHandler(
          { category: 'account order request add-on button' },
          () => void router.stateService.go('orderAddOn', { order }),
        )}
      >
        {requestAddOn}
      </Button>
    </div>
  );
}
