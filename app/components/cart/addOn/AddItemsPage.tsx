/*
 * Lets the shopper add products to an existing order, with a header, a product search and a footer
 * for saving or cancelling. One AddingItems model per mounted page holds the progress; the page
 * opens it after mounting and renders from its flags. The ways out lead through that model: the
 * header link, Back and router transitions ask for confirmation once items were added, while the
 * footer buttons call saveAndExit or exit directly. When the model reports that it has ended, a
 * warning replaces the search and the cancel button goes away.
 */
import { observer } from 'mobx-react-lite';
import { type MouseEvent, useEffect, useState } from 'react';
import { UnsavedWork } from '../../../platform/offline/unsavedWork';
import { useCloseOnBack } from '../../../shared/hooks/closing';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { DialogHeader } from '../../../shared/kit/Dialog';
import { LoadingDots } from '../../../shared/kit/Loading';
import type { Order } from '../../../shared/records/order';
import { isPlainLinkClick } from '../../../shell/StateLink';
import { useServices } from '../../../shell/services';
import { SimplifiedHeader } from '../../nav/simpleHeaders/SimplifiedHeader';
import { AddingItems, APPEND_STATE, EDIT_STATE } from './addingItems';
import { OrderSearch } from './OrderSearch';
import './AddItemsPage.css';
import { texts } from '../../account/orders/edit/texts';

/** Adds items to the order that is open in the order editor. */
export const AddItemsPage = observer(function AddItemsPage({ order }: { order: Order }) {
  const services = useServices();
  // The initializer runs once per mount, so the model and its added items survive re-renders.
  const [model] = useState(() => new AddingItems(services, order));
  useEffect(() => void model.open(), [model]);
  // Reports unsaved work as long as the page is mounted, even before the first item is added. The
  // arrow function returns the result of register to React as the effect's cleanup.
  useEffect(() => services.get(UnsavedWork).register(() => true), [services]);
  const { globals, transitionService } = services.router;
  useEffect(() => {
    // Runs before any transition that leaves this state; returning false aborts it and true lets
    // it continue.
    const removeGuard = transitionService.onBefore({ exiting: APPEND_STATE }, (transition) => {
      // Re-entering the page would discard the added items.
      if (transition.entering().some(({ name }) => name === APPEND_STATE)) return false;
      // Nothing would be lost yet, so leaving needs no question.
      if (!model.hasAddedItems) return true;
      // A deep link, for example from a push notification, asks for confirmation like Back does, but only after the URL
      // has been restored.
      transition.promise.catch(() => model.confirmExit());
      return false;
    });
    // Without removal the guard would outlive the page and go on blocking with a stale model. The
    // wrapper discards the return value, because React expects none from a cleanup.
    return () => void removeGuard();
  }, [model, transitionService]);
  const { hasAddedItems, hasEnded, isBusy, isLoading, upsellResults } = model;
  // With search parameters, Back leads to the previous list instead.
  const isFirstList = !globals.params.search_term && !globals.params.page;
  // Active only once there is something to lose.
  useCloseOnBack(hasAddedItems && isFirstList, () => {
    model.confirmExit();
    return false;
  });
  // Intercepts just the plain clicks, so a click meant to open another tab, for example, keeps the
  // browser's own behavior.
  function confirmBeforeExit(event: MouseEvent<HTMLAnchorElement>) {
    if (!hasAddedItems || !isPlainLinkClick(event)) return;
    event.preventDefault();
    model.confirmExit();
  }
  return (
    <div className="add-items">
      {services.mobileService.isMobile ? (
        <DialogHeader onBack={isLoading ? undefined : () => model.confirmExit()}>{texts.addItemsToOrder}</DialogHeader>
      ) : (
        <SimplifiedHeader
          screenReaderTitle={texts.addItemsToOrder}
          customUiSref={EDIT_STATE}
          onClick={confirmBeforeExit}
        />
      )}
      <main className="add-on-content">
        {!model.isReady && <LoadingDots />}
        {hasEnded && (
          <Alert type="warning" live>
            {texts.nothingAppended}
          </Alert>
        )}
        {model.isReady && !hasEnded && <OrderSearch order={order} suggested={upsellResults} />}
      </main>
      <footer>
        {/* The product list doesn't show which products with options were added. */}
        {hasAddedItems && <span>{`${services.cartService.countItems()} ${texts.lineStatuses.added}`}</span>}
        <Button loading={isLoading} clickableWhileLoading={!isBusy} onClick={() => void model.saveAndExit()}>
          {texts.continue}
        </Button>
        {!hasEnded && (
          <Button variant="outline" disabled={isLoading} onClick={() => void model.exit()}>
            {texts.cancel}
          </Button>
        )}
      </footer>
    </div>
  );
});
