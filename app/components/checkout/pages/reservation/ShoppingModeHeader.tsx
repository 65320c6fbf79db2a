import { observer } from 'mobx-react-lite';
import { Button } from '../../../../shared/kit/Button';
import { useServices } from '../../../../shell/services';
import { texts } from './texts';

/** Phones only: the shopping mode, with a button for changing it if the store supports both modes. */
export const ShoppingModeHeader = observer(function ShoppingModeHeader() {
  const { auth, mobileService, shoppingSelectorService } = useServices();
  if (!mobileService.isMobile) return null;
  return (
    <header className="reservation-header">
      <strong>{auth.intent.pickup() ? texts.pickupAtStore : texts.delivery}</strong>
      {auth.user?.store?.show_delivery && auth.user.store.show_pickup && (
        <Button variant="link" onClick={() => void shoppingSelectorService.open('shoppingContext').catch(() => {})}>
          {texts.change}
        </Button>
      )}
    </header>
  );
});
