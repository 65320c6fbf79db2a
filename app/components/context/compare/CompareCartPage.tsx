/*
 * Lets the shopper confirm or refuse a store change that was requested from outside the shop. On
 * mount it loads the cart and compares it with the new store, then shows the result above two
 * buttons. Cancelling redirects at once; continuing checks the edited order, saves the store and
 * then redirects. Errors go to the error inspector, and the shopper stays on the page.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { getImageUrl } from '../../../shared/images/assets';
import { Button } from '../../../shared/kit/Button';
import { DialogButtons } from '../../../shared/kit/Dialog';
import { useServices } from '../../../shell/services';
import { verifyEditedOrder } from '../model/verifyEditedOrder';
import { CartCompare } from './CartCompare';
import './CompareCartPage.css';
import { texts } from './texts';

interface CompareCartPageProps {
  /**
   * Without an id there is nothing to save, and continuing only redirects.
   */
  updatedStoreId?: number;
  /** Page of the retailer's web site to return to. */
  redirectUrl?: string;
}

/** The retailer's web site redirects here before it changes the store. */
export const CompareCartPage = observer(function CompareCartPage(props: CompareCartPageProps) {
  const { updatedStoreId, redirectUrl } = props;
  const services = useServices();
  const { auth, cartService, compareCartService, errorInspector, redirectService } = services;
  const { cancel, clientName, continueAnyway } = texts;
  // Also delays mounting `CartCompare`, which picks its items once. Mounted before the cart has
  // arrived, it would keep an incomplete list.
  const [isLoaded, setLoaded] = useState(false);
  const [isSaving, setSaving] = useState(false);
  const analytics = useAnalyticsProps();
  const { cartComparelists: reply } = compareCartService;

  // The cart is fetched first, because the comparison is about its contents. `finally` shows the
  // buttons even after a failure, so the shopper can still leave the page.
  useEffect(() => {
    cartService
      .fetch()
      .then(() => compareCartService.compareCart('store', { store_id: updatedStoreId }))
      .catch((failure) => errorInspector.showError(failure))
      .finally(() => setLoaded(true));
  }, [cartService, compareCartService, errorInspector, updatedStoreId]);

  const redirect = () => redirectService.goToRedirectUrl({ href: redirectUrl }, { state: 'main.home' });

  // Redirects only after the store is saved; if saving fails, the error is shown and no redirect
  // follows.
  async function updateStoreAndRedirect() {
    setSaving(true);
    try {
      // In order edit mode the store can't change.
      if (!(await verifyEditedOrder(services, null))) return;
      // Awaited, since leaving the page earlier could cut off the request.
      if (updatedStoreId) await auth.update({ store_id: updatedStoreId });
      await redirect();
    } catch (failure) {
      errorInspector.showError(failure);
    } finally {
      // Also runs after the early return above, so the button doesn't keep its loading state when
      // the order check says no.
      setSaving(false);
    }
  }

  return (
    <div className="compare-cart-page">
      <img src={getImageUrl('images/header-logo.svg')} alt={clientName} />
      {isLoaded && (
        <>
          {reply && <CartCompare reply={reply} items={cartService.getAllStoreProductsInCart()} />}
          <DialogButtons>
            <Button
              variant="outline"
              onClick={redirect}
              {...analytics.click('compareCart modal cancel button', 'click')}
            >
              {cancel}
            </Button>
            <Button
              loading={isSaving}
              onClick={updateStoreAndRedirect}
              {...analytics.click('compareCart modal continue button', 'click')}
            >
              {continueAnyway}
            </Button>
          </DialogButtons>
        </>
      )}
    </div>
  );
});
