import { observer } from 'mobx-react-lite';
import { useServices } from '../../../../shell/services';
import { MobileListNav } from '../../../nav/quickLinks/MobileListNav';

/** `MobileListNav` with the item count of the cart and the loyalty points. */
export const ListNav = observer(function ListNav() {
  const { appEventBus, cartService, rootScope, userService } = useServices();
  const actions: Record<string, () => void> = {
    loyalty: () => appEventBus.emit('open-loyalty-context'),
    openSideCart: () => rootScope.broadcast('sideCart', 'open'),
  };
  const card = userService.getLoyaltyCard();
  return (
    <MobileListNav
      cartCount={cartService.countItems()}
      loyaltyPoints={card ? card.points_balance : undefined}
      onItemClick={(_event, { event = '' }) => actions[event]?.()}
    />
  );
});
