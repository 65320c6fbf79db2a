/*
 * Feeds `MobileListNav` from the cart and user services and handles clicks on its items.
 */
import { observer } from 'mobx-react-lite';
import { useServices } from '../../../../shell/services';
import { openLoyalty } from '../../../nav/frame/openLoyalty';
import { MobileListNav } from '../../../nav/quickLinks/MobileListNav';

/** `MobileListNav` with the item count of the cart and the loyalty points. */
export const ListNav = observer(function ListNav() {
  const services = useServices();
  const { cartService, rootScope, userService } = services;
  // Keys are the `event` values of items. An item without an event, or with another one, does
  // nothing here.
  const actions: Record<string, () => void> = {
    loyalty: () => openLoyalty(services),
    openSideCart: () => rootScope.broadcast('sideCart', 'open'),
  };
  // Without a card the points stay `undefined`, which differs from a balance of 0.
  const card = userService.getLoyaltyCard();
  return (
    <MobileListNav
      cartCount={cartService.countItems()}
      loyaltyPoints={card ? card.points_balance : undefined}
      onItemClick={(_event, { event = '' }) => actions[event]?.()}
    />
  );
});
