/*
 * Lists the shopper's store and its associated stores, and switches to the chosen one. A choice
 * locks the buttons, changes the store, goes to the home page and then closes the dialog. The
 * footer leaves this path and opens the shopping selector instead.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { BannerImage } from '../../../shared/display/banners';
import { retailerImage } from '../../../shared/images/assets';
import { Button } from '../../../shared/kit/Button';
import { DialogBody, DialogFooter, DialogHeader } from '../../../shared/kit/Dialog';
import { Image } from '../../../shared/kit/Image';
import type { DialogProps } from '../../../shared/modals/modals';
import type { AssociatedStore, Store } from '../../../shared/records/store';
import { useServices } from '../../../shell/services';
import { storeSupportsIntent } from '../../context/model/shoppingModes';
import { getStoreDistance } from '../../context/stores/distance';
import { changeStore } from './changeStore';
import './BannerSwitchDialog.css';
import { texts } from './texts';

/** Lets the shopper switch to an associated store of another banner. */
export const BannerSwitchDialog = observer(function BannerSwitchDialog({ close }: DialogProps) {
  const services = useServices();
  const { auth, config, router, shoppingSelectorService, utilService } = services;
  // Keeps the store from the first render. The list and its distances therefore stay put when the
  // user's store changes during a switch.
  const [currentStore] = useState(() => auth.user?.store);
  // The store being switched to. While it is set, all select buttons are disabled and the chosen
  // one shows that it is loading.
  const [pendingStoreId, setPendingStoreId] = useState<number>();
  const { km, m, select, selectModeOfShopping } = texts;
  const inKilometers = config.useKMForStoreSelectorUnits;
  // Decides for the whole list: if the current store's banner has no logo, no row shows one.
  const hasLogo = Boolean(
    currentStore?.store_banner && utilService.getLogoFromBannerSlug(currentStore.store_banner.key),
  );
  const { intent } = auth.getContext();

  async function choose(store: Store | AssociatedStore) {
    setPendingStoreId(store.id);
    // A falsy result means that the store did not change. The dialog then stays open and unlocks
    // its buttons for another choice.
    if (!(await changeStore(services, store))) {
      setPendingStoreId(undefined);
      return;
    }
    // The store has already changed at this point, so a failed or cancelled navigation is ignored
    // and the dialog still closes. The buttons stay locked until then, which prevents a second
    // choice.
    await router.stateService.go('main.home').catch(() => {});
    close();
  }

  function changeMode() {
    // Closes first, so that this dialog is gone when the selector opens.
    close();
    void shoppingSelectorService.open(config.defaultSelectorService.mobileNavPickup);
  }

  // The current store comes first and is the point from which distances are measured. Without a
  // store the list is empty. A store that does not support the current shopping mode is still
  // listed, but cannot be selected.
  const stores: (Store | AssociatedStore)[] = currentStore
    ? [currentStore, ...(currentStore.associated_stores ?? [])]
    : [];
  return (
    <>
      <DialogHeader onBack={close}>
        <Image
          src={config.useAltShoppingModalLogo ? retailerImage('images/shopping-modal-logo') : undefined}
          fallback={retailerImage('images/header-logo')}
          alt={texts.aria.brandLogo}
        />
      </DialogHeader>
      <DialogBody>
        <ul className="banner-switch">
          {stores.map((store) => (
            <li key={store.id}>
              {hasLogo && <BannerImage bannerSlug={store.store_banner?.key ?? ''} />}
              <p>
                <b>{store.store_banner?.name}</b>
                {store.address?.address1}
                {currentStore && store.location && (
                  <small>
                    {getStoreDistance(store.location, currentStore.location, inKilometers)} {inKilometers ? km : m}
                  </small>
                )}
              </p>
              <Button
                disabled={!storeSupportsIntent(store, intent) || pendingStoreId !== undefined}
                loading={pendingStoreId === store.id}
                onClick={() => void choose(store)}
              >
                {select}
              </Button>
            </li>
          ))}
        </ul>
      </DialogBody>
      <DialogFooter>
        <Button variant="link" onClick={changeMode}>
          {selectModeOfShopping}
        </Button>
      </DialogFooter>
    </>
  );
});
