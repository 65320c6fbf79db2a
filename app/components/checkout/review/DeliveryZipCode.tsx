/*
 * Renders a link button for the delivery zip code, worded by whether a code already exists. What a
 * click does is left to the caller, and the button is disabled while `modifyingTrelliscoOrder` is
 * set.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { texts } from './texts';

interface DeliveryZipCodeProps {
  zipCode?: string | null;
  onClick: () => void;
}

export const DeliveryZipCode = observer(function DeliveryZipCode({ zipCode, onClick }: DeliveryZipCodeProps) {
  const { rootScope } = useServices();
  const [label] = useState(zipCode ? texts.change : texts.add);
  return (
    <Button variant="link" disabled={rootScope.modifyingTrelliscoOrder} onClick={onClick}>
      {label}
    </Button>
  );
});
