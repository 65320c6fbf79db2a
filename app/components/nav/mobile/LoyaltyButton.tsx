import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { openLoyalty } from '../frame/openLoyalty';
import type { MobileBarState } from './mobileBarState';
import { texts } from './texts';

interface LoyaltyButtonProps {
  bar: MobileBarState;
  /** Also shows the button if no shopping mode is selected. */
  showWithoutMode?: boolean;
}

/** Opens the loyalty card. Only for the in-store mode. */
export const LoyaltyButton = observer(function LoyaltyButton({ bar, showWithoutMode }: LoyaltyButtonProps) {
  const services = useServices();
  const { auth, config } = services;
  const { intent } = auth.getContext();
  const isOffered = intent ? intent === 'instore' : showWithoutMode;
  if (!isOffered || !config.hasLoyalty || bar.hideLoyaltyCard) return null;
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
