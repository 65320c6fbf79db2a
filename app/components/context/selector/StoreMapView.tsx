/*
 * Renders the store search, the result list and an optional map around one `StoreFinder`, which
 * supplies the search terms, filters, stores and map view. The components read the finder while
 * rendering and pass user input back through its methods. After a search, the form calls `onFound`
 * so that the view can move the focus to the list. A press on a map marker goes to the finder too
 * and, on mobile, also scrolls to the list.
 */
import { observer } from 'mobx-react-lite';
import { type FormEvent, useCallback, useEffect, useRef, useState } from 'react';
import { Alert } from '../../../shared/kit/Alert';
import { Button } from '../../../shared/kit/Button';
import { Checkbox } from '../../../shared/kit/Checkbox';
import { FormControl } from '../../../shared/kit/FormControl';
import { FontIcon } from '../../../shared/kit/Icon';
import { Skeleton } from '../../../shared/kit/Skeleton';
import type { Store } from '../../../shared/records/store';
import { useServices } from '../../../shell/services';
import { StoreMap } from '../stores/map/StoreMap';
import { MultipleBannerTabs } from './MultipleBannerTabs';
import { MODE_ICONS } from './SelectorHeader';
import { StageAlert } from './StageMessage';
import { StoreRow } from './StoreRow';
import type { StageProps } from './selectorFrame';
import { StoreFinder } from './storeFinder';
import { texts } from './texts';

/** Store selection with search, list and map. */
export const StoreMapView = observer(function StoreMapView({ frame }: StageProps) {
  const services = useServices();
  const { config, mobileService, shoppingContextService } = services;

  // The initializer function keeps one finder for the lifetime of the view. Creating it directly
  // in the render would lose the terms and results on each re-render.
  const [finder] = useState(() => new StoreFinder(services, frame));
  const list = useRef<HTMLUListElement>(null);
  // Ties the finder's work to the mounted view. `finder` keeps its identity, so a re-render
  // neither disposes of it nor starts it again. The retry button below calls `start` on the same
  // instance.
  useEffect(() => {
    void finder.start();
    return () => finder.dispose();
  }, [finder]);

  const { effectiveMode: mode } = shoppingContextService;
  const { currentStore, storeFilters, view } = finder;
  const currentId = currentStore?.id;
  // The current store takes precedence: if it also has `show_pickup`, its pin is 'active', not
  // 'pickup'. Depending on the id alone keeps the function identical across renders until another
  // store becomes current.
  const getPin = useCallback(
    (store: Store) => (store.id === currentId ? 'active' : store.show_pickup ? 'pickup' : 'plain'),
    [currentId],
  );
  // The list is missing while placeholders, an error or the empty message are shown, hence the
  // optional access to the ref.
  function selectMarker(store: Store) {
    finder.selectMarker(store);
    if (mobileService.isMobile) list.current?.scrollIntoView({ block: 'start', behavior: 'smooth' });
  }

  // The icon is optional, and the title falls back to the service's one if the configured title is
  // empty.
  const icon = MODE_ICONS[mode];
  const { enabled: hasBanners, enableNonTabulatedView } = config.multipleBanners;
  // The order of the result branches matters. A failure hides stores that are already loaded, then
  // placeholders cover both missing stores and a running location lookup, and only after that does
  // an empty `shownStores` mean that nothing was found. The map is independent of this: it gets
  // `allStores`, while the list gets `shownStores`.
  return (
    <section className="store-map-view">
      {mobileService.isMobile && (
        <h1>
          {icon && <FontIcon className={icon} />}
          {config.shoppingSelector[mode].title || shoppingContextService.getShoppingModeTitle(mode)}
        </h1>
      )}
      <h2>{texts.selectYourHomeStore}</h2>
      {mode === 'pickup' && <StageAlert frame={frame} />}
      <StoreSearchForm finder={finder} onFound={() => list.current?.focus({ preventScroll: true })} />
      <div className="store-map-view-options">
        {mode === 'pickup' && config.showPickupOnly && (
          <Checkbox
            labelText={texts.pickupLocationsOnly}
            checked={storeFilters.onlyShowPickup}
            onChange={() => void finder.filterMarkers()}
          />
        )}
        {config.hideStoreSelectorMapOnInit && config.outsideHosts.maps && (
          <Button variant="link" aria-expanded={finder.showMap} onClick={finder.toggleMap}>
            {finder.showMap ? texts.hideMap : texts.showMap}
          </Button>
        )}
      </div>
      {hasBanners && !enableNonTabulatedView && (
        <MultipleBannerTabs
          tabsConfig={config.multipleBanners}
          currentValue={storeFilters.banner_slug}
          tabSelected={finder.updateBannerFilter}
        />
      )}
      {finder.showMap && view && (
        <StoreMap
          id="storeSelectorMap"
          view={view}
          stores={finder.allStores}
          getPin={getPin}
          onStoreSelect={selectMarker}
        />
      )}
      {finder.hasFailed ? (
        <Alert type="error" live>
          <p>{texts.defaultErrorMessage}</p>
          <Button size="small" onClick={() => void finder.start()}>
            {texts.tryAgain}
          </Button>
        </Alert>
      ) : !finder.stores || finder.locationLookupInProgress ? (
        <div className="store-map-list" role="status" aria-label={texts.loading}>
          <Skeleton height="7rem" />
          <Skeleton height="7rem" />
          <Skeleton height="7rem" />
        </div>
      ) : finder.shownStores.length ? (
        <ul ref={list} tabIndex={-1} className="store-map-list">
          {finder.shownStores.map((store) => (
            <StoreRow key={store.id} store={store} frame={frame} finder={finder} />
          ))}
        </ul>
      ) : (
        <p role="alert">{texts.noStoresFound}</p>
      )}
    </section>
  );
});

interface StoreSearchFormProps {
  finder: StoreFinder;
  /**
   * Called after a search unless the focus has moved meanwhile, even if no store was found.
   */
  onFound: () => void;
}

const StoreSearchForm = observer(function StoreSearchForm({ finder, onFound }: StoreSearchFormProps) {
  const { analytics, lang, mobileService } = useServices();
  const { aria } = texts;
  // Read here: `FormControl` calls its render function outside of this observer.
  const { terms } = finder;
  const field = useRef<HTMLInputElement>(null);
  // Runs the search and then decides where the focus goes: to the list, back to the field, or
  // nowhere if the user has moved on.
  async function search(event: FormEvent) {
    // Without this, the browser would submit the form itself and reload the page.
    event.preventDefault();
    analytics.logEvent('store selector search', 'submit', 'search', terms);
    // Closes the on-screen keyboard, which covers the results.
    field.current?.blur();
    // Must be read after the blur, as it is the reference for both comparisons below. If the field
    // had the focus, this is normally the document body; if the user pressed the search button, it
    // can be that button.
    const { activeElement } = document;
    await finder.search();
    // Keeps the focus if the user has moved it during the search.
    if (document.activeElement !== activeElement) return;
    // If the list takes the focus, `activeElement` differs from the remembered element and the
    // next check leaves it there. If there is no list, it is unchanged and the field gets the
    // focus back, except on mobile.
    onFound();
    // Without results there is no list to focus. On phones the keyboard would cover the message.
    if (document.activeElement === activeElement && !mobileService.isMobile) field.current?.focus();
  }
  return (
    <form className="store-search" onSubmit={search}>
      <FormControl label={texts.enterCityOrZip}>
        {(control) => (
          <span className="store-search-field">
            <input
              {...control}
              ref={field}
              className="kit-input"
              type="search"
              enterKeyHint="search"
              autoComplete="postal-code"
              placeholder={lang.templateAsString(texts.enterCityOr, { postalCode: texts.postalCode })}
              aria-label={[aria.enter, texts.city, texts.or, texts.postalCode].join(' ')}
              value={terms}
              onChange={({ target }) => finder.setTerms(target.value)}
            />
            <Button type="submit" variant="plain" round iconBefore="icon-search" aria-label={aria.search} />
          </span>
        )}
      </FormControl>
      {finder.supportsGeolocation && (
        <Button variant="plain" iconBefore="icon-pin" onClick={finder.useMyLocation}>
          {texts.useMyLocation}
        </Button>
      )}
    </form>
  );
});
