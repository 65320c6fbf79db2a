import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useServices } from '../../../shell/services';
import { Membership } from '../express/membership';
import { TlExpressSideCart } from './TlExpressSideCart';

/** Offers the membership in the side cart, until it is closed. */
export const SideCartOffer = observer(function SideCartOffer({ onClicked }: { onClicked: () => void }) {
  const { express, get } = useServices();
  const membership = get(Membership);
  const { membershipSubtitle, trialSubtitle } = membership.settings.placements.sidecart;
  useEffect(() => void membership.refresh(), [membership]);
  return (
    <TlExpressSideCart
      subtitle={express.getMembershipStatus() === 'TRIAL_ELIGIBLE' ? trialSubtitle : membershipSubtitle}
      onClicked={onClicked}
      onClosed={() => express.acknowledgePlacement('sidecart')}
    />
  );
});
