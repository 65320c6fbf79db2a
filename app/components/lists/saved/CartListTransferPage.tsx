/*
 * Switches the shopper's mode on arrival, transfers the goods and then moves on. One pass on
 * mounting fetches the cart, compares it, sets the new context and starts the transfer; every
 * outcome ends in a redirect.
 */
import { useEffect, useState } from 'react';
import { useDocumentTitle } from '../../../shared/hooks/effects';
import { LoadingDots } from '../../../shared/kit/Loading';
import type { Intent } from '../../../shared/records/user';
import { type Services, useServices } from '../../../shell/services';
import { texts } from '../../../shell/texts';
import { CartListTransfer } from './CartListTransfer';

interface CartListTransferPageProps {
  initialContext?: string;
  updatedContext?: Intent;
  /** Where on the retailer's web site the shopper came from. */
  redirectUrl?: string;
}

/** The retailer's web site sends shoppers here who change between the cart and the in-store list there. */
export function CartListTransferPage(props: CartListTransferPageProps) {
  const services = useServices();
  const { utilService } = services;
  const [isLoaded, setLoaded] = useState(false);
  useDocumentTitle('cartListTransfer');
  // The empty dependency list runs the change once; depending on `props` would restart it on a new
  // render.
  useEffect(() => void change(services, props, () => setLoaded(true)), []);
  return (
    <div className="cart-list-transfer-page">
      <img src={utilService.loadAssetImage('images/header-logo.svg')} alt={texts.clientName} />
      {isLoaded ? <CartListTransfer /> : <LoadingDots />}
    </div>
  );
}

async function change(services: Services, props: CartListTransferPageProps, onLoaded: () => void) {
  const { auth, cartListTransferService, cartService, compareCartService, errorInspector, redirectService } = services;
  const { initialContext = '', updatedContext, redirectUrl } = props;
  // The home page is passed along as the in-app target next to the address.
  const leave = () => redirectService.goToRedirectUrl({ href: redirectUrl }, { state: 'main.home' });
  try {
    // The comparison comes after the fetch, so that it can work on the current cart.
    await cartService.fetch();
    const transferData = await compareCartService.compareCart(true, 'fulfillment', {
      fulfillment_type: updatedContext,
    });
    // Without differences or a target mode there is nothing to transfer, and the context stays as
    // it is.
    if (!transferData || !updatedContext) return await leave();
    await auth.setContext({ intent: updatedContext });
    onLoaded();
    // A failed transfer is swallowed, because the mode has already changed; earlier failures are
    // reported below. The shopper is redirected in both cases.
    await cartListTransferService.initializeTransfer({ initialContext, updatedContext, transferData }).catch(() => {});
  } catch (failure) {
    errorInspector.tell(failure);
  }
  return leave();
}
