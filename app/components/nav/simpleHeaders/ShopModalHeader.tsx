/*
 * Renders the bar of a product or offer dialog with a close button. Phones also get the name as a
 * heading, an optional home button and a cart button, whose action depends on the shopping intent.
 * The dialog belongs to the caller, so the handlers here end with `dismiss`.
 */
import { observer } from 'mobx-react-lite';
import type { MouseEvent } from 'react';
import { Button } from '../../../shared/kit/Button';
import { DialogBar } from '../../../shared/kit/Dialog';
import { plainText } from '../../../shared/markup/plainText';
import type { Offer } from '../../../shared/records/offer';
import type { ProductPlacement, StoreProduct } from '../../../shared/records/product';
import { useServices } from '../../../shell/services';
import { CartIconButton } from '../buttons/CartIconButton';
import { MobileHeaderHomeButton } from '../buttons/menuButtons';
import './ShopModalHeader.css';
import { texts } from '../texts';

interface ShopModalHeaderProps {
  product?: Pick<StoreProduct, 'name'>;
  offer?: Pick<Offer, 'name'>;
  placement?: ProductPlacement;
  dismiss: () => void;
}

/** Header of product and offer dialogs. On phones it contains the cart button. */
export const ShopModalHeader = observer(function ShopModalHeader(props: ShopModalHeaderProps) {
  const { product, offer, placement, dismiss } = props;
  const { analytics, auth, config, mobileService, rootScope, router, sideCartService } = useServices();
  // A product takes precedence over an offer. With neither, there is no heading.
  const name = (product ?? offer)?.name;
  const isAddOnPage = router.globals.current.name === 'orderAddOn';
  const isInStore = auth.intent.inStore();

  function close(event: MouseEvent) {
    // Keeps the click from reaching handlers of surrounding elements.
    event.stopPropagation();
    analytics.logEvent('shop modal close button', 'click');
    dismiss();
  }

  function openCart() {
    rootScope.broadcast('sideCart', 'open');
    dismiss();
  }

  function openList() {
    sideCartService.goToNextStep();
    dismiss();
  }

  // The add-on page has no cart button. In the store it opens the list, even if the placement
  // disables external routes; elsewhere that setting removes the button. Without `oneCart`, no
  // handler is passed, so `CartIconButton` is left to its own behaviour.
  return (
    <DialogBar className="shop-modal-header">
      <Button variant="plain" round iconBefore="icon-close" aria-label={texts.aria.modalClose} onClick={close} />
      {mobileService.isMobile && (
        <>
          {config.enableMobileHeaderHomeButton && <MobileHeaderHomeButton />}
          {name && <h1>{plainText(name)}</h1>}
          {!isAddOnPage && isInStore && <CartIconButton onClick={openList} />}
          {!isAddOnPage && !isInStore && !placement?.isExternalRoutesDisabled && (
            <CartIconButton onClick={config.oneCart.enabled ? openCart : undefined} />
          )}
        </>
      )}
    </DialogBar>
  );
});
