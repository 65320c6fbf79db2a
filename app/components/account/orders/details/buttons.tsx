import { useClickAnalytics } from '../../../../shared/hooks/useClickAnalytics';
import { Button } from '../../../../shared/kit/Button';
import { texts } from '../texts';
import type { OrderView } from './orderView';

export function EditButton({ rules, changes }: OrderView) {
  const { createClickHandler } = useClickAnalytics();
  if (!rules.showEditButton) return null;
  return (
    <Button
      variant="outline"
      onClick={createClickHandler({ category: 'account order modify order button' }, changes.modifyOrder)}
    >
      {texts.orderHistoryView.editItems}
    </Button>
  );
}

export function ProgressButton({ openProgress }: OrderView) {
  const { createClickHandler } = useClickAnalytics();
  return (
    <Button
      variant="outline"
      onClick={createClickHandler({ category: 'account order view order progress button' }, openProgress)}
    >
      {texts.trellisco.viewOrderProgress}
    </Button>
  );
}

export function PickupButton({ openPickup }: OrderView) {
  const { createClickHandler } = useClickAnalytics();
  return (
    <Button
      variant="outline"
      onClick={createClickHandler({ category: 'account order view pickup status button' }, openPickup)}
    >
      {texts.trellisco.pickupDetails}
    </Button>
  );
}
