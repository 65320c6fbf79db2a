/*
 * Shows the chosen pickup store when the step is closed, and a search field, a map and a list of
 * stores for choosing another one. The picker loads the stores once for all three, which share the
 * selected store and the position to centre on. Clicking a store only selects it; applying it in
 * the list calls `onSave`, and until that has finished no other store can be selected or applied.
 * A search filters the stores that are already loaded and narrows the list, while the map keeps
 * all of them.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, useEffect, useEffectEvent, useRef, useState } from 'react';
import { trackCheckout } from '../../../analytics/flows/trackCheckout';
import { BannerImage } from '../../../shared/display/banners';
import { LoadFailure } from '../../../shared/display/LoadFailure';
import { useFetched } from '../../../shared/hooks/useFetched';
import { Alert } from '../../../shared/kit/Alert';
import { LoadingDots } from '../../../shared/kit/Loading';
import { TextField } from '../../../shared/kit/TextField';
import type { Store } from '../../../shared/records/store';
import { type Services, useServices } from '../../../shell/services';
import { texts as selectorTexts } from '../../context/selector/texts';
import type { Position } from '../../context/stores/distance';
import { filterStores } from '../../context/stores/filterStores';
import { StoresMap } from '../../context/stores/map/StoresMap';
import { StoreList } from '../../context/stores/StoreList';
import { shortAddress } from '../../context/stores/storeAddress';
import { StepFrame } from '../core/StepFrame';
import { CHECKOUT_STEPS, type StepProps } from '../core/steps';
import './PickupForm.css';
import { texts } from './texts';

interface PickupFormProps extends StepProps {
  /**
   * The picker stays locked until this promise resolves, so the callback has to handle its own
   * failures instead of passing them on.
   */
  onSave: (store: Store) => Promise<void>;
}

/** Step for the pickup store. */
export const PickupForm = observer(function PickupForm({ onSave, ...step }: PickupFormProps) {
  const services = useServices();
  const { auth, config } = services;
  const { name, address, store_banner: banner } = auth.user?.store ?? {};

  function enterEditMode() {
    step.edit({ step: CHECKOUT_STEPS.PICKUP });
    trackCheckout(services, (analytics) => analytics.viewFulfillmentOptions());
  }

  // The store's name is the title only while the step is closed. In edit mode, or without a store,
  // the general title is used.
  return (
    <StepFrame
      {...step}
      step={CHECKOUT_STEPS.PICKUP}
      className="pickup-form"
      icon="icon-pin"
      title={(!step.editMode && name) || texts.pickupStoreTitle}
      editLabel={texts.pickupStore}
      summary={
        <>
          {config.multipleBanners.enabled && banner && <BannerImage bannerSlug={banner.key} />}{' '}
          {address && shortAddress(address)}
        </>
      }
      onEdit={enterEditMode}
    >
      <StorePicker onSave={onSave} />
    </StepFrame>
  );
});

/** Stores with online orders in the current shopping mode. */
const fetchStores = ({ auth, cartService, storesService }: Services) =>
  storesService.fetch({
    ...(!auth.intent.inStore() && { show_ecommerce: true }),
    ...(cartService.getCurrentCartType() === 'catering'
      ? { show_catering: true }
      : auth.intent.pickup() && { show_pickup: true }),
  });

/** Map and list of stores, with a search field. */
const StorePicker = observer(function StorePicker({ onSave }: Pick<PickupFormProps, 'onSave'>) {
  const services = useServices();
  const { auth, config, lang, storesService } = services;
  const { value, failure, retry } = useFetched('stores', () => fetchStores(services));
  // Empty while loading as well as when no store was found. The code below looks at `value` to
  // tell these cases apart.
  const stores = value ?? [];
  const currentStore = auth.user?.store;
  // The user's store is only the starting value. The selection then changes through `select`,
  // without changing the user's store until it is applied.
  const [selected, setSelected] = useState(currentStore);
  const [location, setLocation] = useState<Position | undefined>(currentStore?.location);
  /** Result of the last search. */
  const [results, setResults] = useState<readonly Store[]>();
  const [searchTerm, setSearchTerm] = useState('');
  const [isSaving, setSaving] = useState(false);
  const list = useRef<HTMLDivElement>(null);

  // If the browser has no geolocation or the shopper refuses it, `location` stays undefined and
  // the map gets the position of the first store.
  useEffect(() => {
    // Shows the stores near the shopper if no store is selected yet.
    if (!currentStore)
      navigator.geolocation?.getCurrentPosition(({ coords: { latitude, longitude } }) =>
        setLocation({ latitude, longitude }),
      );
  }, [currentStore]);

  // Waits for the next frame, so that entries from a state change made just before can be in the
  // document. If the store has no entry, the list scrolls to its top.
  const scrollTo = ({ id }: Store) =>
    requestAnimationFrame(() => {
      const entry = document.getElementById(`kovra-store-list-item-${id}`);
      list.current?.scrollTo({ top: entry?.offsetTop ?? 0 });
    });

  // An effect event reads the latest store without being a dependency. The effect below therefore
  // runs when the stores arrive, not each time the user's store changes, which would move the list
  // under the shopper.
  const scrollToCurrentStore = useEffectEvent(() => currentStore && scrollTo(currentStore));
  const hasStores = stores.length > 0;
  useEffect(() => {
    if (hasStores) scrollToCurrentStore();
  }, [hasStores]);

  function select(store: Store) {
    // The selection can't change while the store is being saved.
    if (isSaving) return;
    setSelected(store);
    setLocation(store.location);
  }

  async function search(event: FormEvent) {
    event.preventDefault();
    // Without the map service, stores are found by name, city or postal code.
    const { latitude, longitude } = await storesService
      .getAddressCoordinates(searchTerm)
      .catch((): Partial<Position> => ({}));
    // Only empties the field. `searchTerm` in this call still holds the submitted text, which the
    // filter below needs.
    setSearchTerm('');
    // If the address lookup failed, the search is centred on the last position or else on the
    // first store. With neither, there is nothing to search and the list stays as it is.
    const center = latitude && longitude ? { latitude, longitude } : (location ?? stores[0]?.location);
    if (!center) return;
    const { stores: near, matchedStore } = filterStores(services, {
      location: center,
      allStores: stores,
      searchTerm,
      intent: 'pickup',
      storeID: auth.getContext().storeNumber,
    });
    setResults(near);
    // A store that matches the search itself becomes the centre, but isn't selected: the shopper
    // still has to choose it.
    setLocation(matchedStore?.location ?? center);
    if (matchedStore) scrollTo(matchedStore);
  }

  async function save(store: Store) {
    // The state changes only with the next render, but this stops a second store from being
    // applied while the first is being saved.
    if (isSaving) return;
    setSaving(true);
    await onSave(store);
    setSaving(false);
  }

  const label = lang.templateAsString(texts.enterCityOrPostalCode, { postalCode: texts.postalCode });
  // An empty search result has to stay empty, so that the message about no stores appears. Only
  // `undefined`, before the first search, stands for the full list.
  const shown = results ?? stores;
  // Has to stay below all hooks, because React needs them to run in the same order in every
  // render.
  if (failure) return <LoadFailure onRetry={retry} />;
  return (
    <>
      {config.multipleBanners.enabled && (
        <Alert type="warn-light" disableBorder smallText>
          {config.multipleBanners.changeStoreMessage}
        </Alert>
      )}
      <form onSubmit={(event) => void search(event)}>
        <TextField
          type="search"
          label={label}
          placeholder={label}
          hideLabel
          enterKeyHint="search"
          value={searchTerm}
          onChange={({ target }) => setSearchTerm(target.value)}
        />
      </form>
      <StoresMap
        mapId="pickup-form-map"
        stores={stores}
        selectedStore={selected}
        currentLocation={location ?? stores[0]?.location}
        onStoreSelect={(store) => {
          // The entry of a store chosen on the map may be outside the visible part of the list,
          // unlike one that was clicked in the list itself.
          select(store);
          scrollTo(store);
        }}
      />
      <div ref={list} className="pickup-form-stores" aria-busy={isSaving} data-loading={!value || undefined}>
        {!value && <LoadingDots />}
        {value && !shown.length && <p role="alert">{selectorTexts.noStoresFound}</p>}
        <StoreList
          stores={shown}
          selectedStore={selected}
          applyButtonText={texts.pickupStoreTitle}
          onStoreSelect={select}
          onStoreApply={(store) => void save(store)}
        />
      </div>
    </>
  );
});
