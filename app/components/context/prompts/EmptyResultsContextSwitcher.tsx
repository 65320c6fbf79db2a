/*
 * Shows that a search or department has no results in the current mode and offers buttons for
 * other modes. The parent decides through the `show...` props which buttons appear. A click goes
 * through `change` to `switchModeAndStore`, for catering by way of a confirmation if the cart has
 * items. While a switch runs, the state `switching` holds its mode.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { ContextSync } from '../../../platform/session/contextSync';
import { Button } from '../../../shared/kit/Button';
import { FontIcon } from '../../../shared/kit/Icon';
import type { ShoppingMode } from '../../../shared/records/user';
import { succeeds } from '../../../shared/util/succeeds';
import { type Services, useServices } from '../../../shell/services';
import { switchModeAndStore } from './switchModeAndStore';
import './EmptyResultsContextSwitcher.css';
import { texts } from './texts';

interface EmptyResultsContextSwitcherProps {
  /** The search term or department without results. */
  searchTerm: string;
  showPickupContextSwitch: boolean;
  showDeliveryContextSwitch: boolean;
  showCateringContextSwitch: boolean;
}

/** Offers to switch to the shopping modes that have results. */
export const EmptyResultsContextSwitcher = observer(function EmptyResultsContextSwitcher({
  searchTerm: term,
  showPickupContextSwitch,
  showDeliveryContextSwitch,
  showCateringContextSwitch,
}: EmptyResultsContextSwitcherProps) {
  const services = useServices();
  const [switching, setSwitching] = useState<ShoppingMode>();
  const { auth, config, get, lang, rootScope } = services;

  const currentMode = auth.getCurrentShoppingMode();
  // Without a current mode there is no title, and the explanation is left out while the buttons
  // remain.
  const context = currentMode && config.shoppingSelector[currentMode].title;
  // The server searched in another mode than the local one: it was changed on another device.
  const isContextOutdated =
    (currentMode === 'pickup' && showPickupContextSwitch) || (currentMode === 'delivery' && showDeliveryContextSwitch);
  // The effect depends on the flag and not on each render, so the context is fetched again when
  // the mismatch appears, not repeatedly while it lasts.
  useEffect(() => {
    if (isContextOutdated) void get(ContextSync).refetch();
  }, [get, isContextOutdated]);

  async function change(mode: ShoppingMode) {
    setSwitching(mode);
    await (mode === 'catering' ? switchToCatering(services) : switchModeAndStore(services, mode));
    setSwitching(undefined);
  }
  // The clicked button shows the progress, but all of them are disabled, so a second switch can't
  // start before the first has finished. A mode that isn't offered yields `false`, which React
  // renders as nothing.
  const button = (mode: ShoppingMode, text: string, isOffered: boolean) =>
    isOffered && (
      <Button
        loading={switching === mode}
        disabled={Boolean(switching) || rootScope.modifyingTrelliscoOrder}
        onClick={() => void change(mode)}
      >
        {text}
      </Button>
    );
  return (
    <div className="context-switcher">
      <FontIcon className="icon-warning" size="large" />
      {context && (
        <p>
          <b>{lang.templateAsString(texts.noItemsInContextHeader, { context, term })}</b>
          <br />
          {lang.templateAsString(texts.noItemsInContextBody, { context })}
        </p>
      )}
      <div>
        {button('delivery', texts.changeShoppingMethodToDelivery, showDeliveryContextSwitch)}
        {button('pickup', texts.changeShoppingMethodToPickup, showPickupContextSwitch)}
        {button('catering', texts.changeShoppingMethodToCatering, showCateringContextSwitch)}
      </div>
    </div>
  );
});

/** Asks for confirmation first if there is a cart, because it is not transferred. */
async function switchToCatering(services: Services) {
  const { auth, cartService, config, modals, shoppingContextService } = services;
  const getTitle = (mode?: ShoppingMode) => (mode && config.shoppingSelector[mode].title) ?? '';
  // Set before the switch, so that a store selection on the way is for catering. It has to be
  // undone if the switch doesn't happen.
  shoppingContextService.setSelectedFulfillmentType('catering');
  const itemCount = cartService.countItems();
  // Kept as a function so that the dialog is imported and opened only if the cart has items.
  const askToContinue = () =>
    modals.open(() => import('../compare/TransferUnavailableDialog').then((code) => code.TransferUnavailableDialog), {
      initialContext: getTitle(auth.getCurrentShoppingMode()),
      updatedContext: getTitle('catering'),
      itemCount,
    }).result;
  // An empty cart counts as confirmed without a question. With 3 items the answer decides, and
  // after a refusal `switchModeAndStore` isn't called at all.
  const isConfirmed = !itemCount || (await succeeds(askToContinue()));
  // Otherwise the next store selection would list catering stores.
  if (!isConfirmed || !(await switchModeAndStore(services, 'catering')))
    shoppingContextService.setSelectedFulfillmentType(undefined);
}
