import { observer } from 'mobx-react-lite';
import { type MouseEvent, useState } from 'react';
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
  /** The dialog shows a search. */
  searching?: boolean;
  /** The shopper adds products to a placed order. */
  inOrderAddOnMode?: boolean;
  placement?: ProductPlacement;
  dismiss: () => void;
}

/** Header of product and offer dialogs. On phones it contains the cart button. */
export const ShopModalHeader = observer(function ShopModalHeader(props: ShopModalHeaderProps) {
  const { analytics, auth, config, mobileService, rootScope, router, sideCartService } = useServices();
  const isAddOnPage = router.globals.current.name === 'orderAddOn';
  const { product, offer, searching, inOrderAddOnMode = isAddOnPage, placement, dismiss } = props;
  const name = (product ?? offer)?.name;
  const hasCartButton = mobileService.isMobile && !inOrderAddOnMode && !searching;
  const isInStore = auth.intent.inStore();
  const [canOpenCart] = useState(hasCartButton && !isInStore && !placement?.isExternalRoutesDisabled);

  function close(event: MouseEvent) {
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

  return (
    <DialogBar className="shop-modal-header">
      <Button variant="plain" round iconBefore="icon-close" aria-label={texts.aria.modalClose} onClick={close} />
      {mobileService.isMobile && (
        <>
          {config.enableMobileHeaderHomeButton && <MobileHeaderHomeButton />}
          {name && <h1>{plainText(name)}</h1>}
          {canOpenCart && !isInStore && <CartIconButton onClick={config.oneCart.enabled ? openCart : undefined} />}
          {hasCartButton && isInStore && <CartIconButton onClick={openList} />}
        </>
      )}
    </DialogBar>
  );
});
