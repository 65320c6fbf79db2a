/*
 * Runs the whole mode switch once when the page mounts and shows loading dots meanwhile.
 * `switchShoppingMode` loads the cart, compares it with the new mode, stores the new mode and then
 * redirects. Only if items would have to move between cart and in-store list does it reveal
 * `CartListTransfer` and wait for the shopper's choice.
 */
import { when } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { usePageTitle } from '../../../shared/hooks/effects';
import { getImageUrl } from '../../../shared/images/assets';
import { LoadingDots } from '../../../shared/kit/Loading';
import { SHOPPING_MODES, type ShoppingMode } from '../../../shared/records/user';
import { type Services, useServices } from '../../../shell/services';
import { verifyEditedOrder } from '../../context/model/verifyEditedOrder';
import { CartListTransfer } from './CartListTransfer';
import { CartListTransferService } from './cartListTransferService';
import { texts } from './texts';

interface CartListTransferPageProps {
  initialContext?: string;
  updatedContext?: string;
  /** URL on the retailer's website from which the shopper came. */
  redirectUrl?: string;
}

/** Entry page for shoppers who switch between cart and in-store list on the retailer's website. */
export const CartListTransferPage = observer(function CartListTransferPage(props: CartListTransferPageProps) {
  const services = useServices();
  const [isLoaded, setLoaded] = useState(false);
  usePageTitle(texts.cartListTransfer);
  // The empty dependency list runs the switch once per mount, so later prop changes have no
  // effect. `void` keeps the promise from being returned as the effect's cleanup.
  useEffect(() => void switchShoppingMode(services, props, () => setLoaded(true)), []);
  return (
    <div className="cart-list-transfer-page">
      <img src={getImageUrl('images/header-logo.svg')} alt={texts.clientName} />
      {isLoaded ? <CartListTransfer /> : <LoadingDots />}
    </div>
  );
});

/**
 * Props are free strings, so an unknown name gives undefined instead of being cast to a mode.
 */
const parseShoppingMode = (name?: string): ShoppingMode | undefined =>
  Object.values(SHOPPING_MODES).find((mode) => mode === name);

/** Switches the shopping mode, asks whether to transfer the items, and returns to the website. */
async function switchShoppingMode(services: Services, props: CartListTransferPageProps, onLoaded: () => void) {
  const { auth, cartService, compareCartService, errorInspector, get, redirectService } = services;
  const updatedContext = parseShoppingMode(props.updatedContext);
  const initialContext = parseShoppingMode(props.initialContext) ?? auth.getContext().intent ?? '';
  const redirectToDotCom = () => redirectService.goToRedirectUrl({ href: props.redirectUrl }, { state: 'main.home' });
  if (!updatedContext) return redirectToDotCom();
  try {
    // The counts below are read from the loaded cart, so this has to come first.
    await cartService.fetch();
    // The shopping mode can't change in order edit mode.
    if (!(await verifyEditedOrder(services, null))) {
      // Leaving at once would cut off a dialog that is still open.
      await when(() => !services.modals.dialogs.length);
      return redirectToDotCom();
    }
    const numCustom = cartService.countCustomItems();
    const numTotal = cartService.getAllStoreProductsInCart().length + numCustom;
    // Without a comparison nothing counts as transferable: 4 store products and 1 custom item give
    // a total of 5 with 0 transferable.
    const transferData = (await compareCartService.compareCart('fulfillment', {
      fulfillment_type: updatedContext,
    })) ?? { numCustom, numTotal, numTransferable: 0, transferableProducts: [] };
    // Must precede `onLoaded`, because `CartListTransfer` reads this data as soon as it renders.
    const choice = get(CartListTransferService).initializeTransfer({ initialContext, updatedContext, transferData });
    await auth.setContext({ intent: updatedContext });
    // Between two online shopping modes the cart stays the same.
    if (numTotal && (initialContext === 'instore') !== (updatedContext === 'instore')) {
      // Reached only if the cart has items and exactly one of the two modes is `instore`. A
      // rejected choice is ignored, so the redirect follows anyway.
      onLoaded();
      await choice.catch(() => {});
    }
  } catch (failure) {
    // The error doesn't stop the redirect below.
    errorInspector.showError(failure);
  }
  return redirectToDotCom();
}
