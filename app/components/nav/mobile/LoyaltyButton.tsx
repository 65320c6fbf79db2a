import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { openLoyalty } from '../frame/openLoyalty';
import type { MobileBarState } from './mobileBarState';
import { texts } from './texts';

/** Opens the loyalty card. Only for the in-store mode. */
export const LoyaltyButton = observer(function LoyaltyButton({ bar }: { bar: MobileBarState }) {
  const services = useServices();
  const { auth, config } = services;
  if (auth.getContext().intent !== 'instore' || !config.hasLoyalty || bar.hideLoyaltyCard) return null;
  return (
    <Button
      variant="plain"
      round
      iconBefore="icon-rewards"
      aria-label={texts.myRewards}
      onClick={() => openLoyalty(services)}
    />
  );
});
