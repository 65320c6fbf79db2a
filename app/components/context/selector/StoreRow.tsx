/*
 * Renders one store as a list entry, with its facts on one side and its actions on the other. The
 * row combines the store's data with the user's home store and the finder's current store.
 * `StoreActions` asks the finder whether the store can be selected and offers either the select
 * button or an explanation. A selection runs through the finder, while `frame.pickedStore` feeds
 * its progress back into the rows.
 */
import { observer } from 'mobx-react-lite';
import { BannerImage, BannerTags } from '../../../shared/display/banners';
import { cityLine } from '../../../shared/filters/addresses';
import { date, todaysHours } from '../../../shared/filters/dates';
import { absoluteUrl } from '../../../shared/filters/text';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button, ButtonLink } from '../../../shared/kit/Button';
import { FontIcon } from '../../../shared/kit/Icon';
import type { Store } from '../../../shared/records/store';
import { useServices } from '../../../shell/services';
import { StorePhone } from '../stores/StorePhone';
import { formatStreet, fullAddress } from '../stores/storeAddress';
import type { SelectorFrame } from './selectorFrame';
import type { StoreFinder } from './storeFinder';
import { texts } from './texts';

interface StoreRowProps {
  store: Store;
  frame: SelectorFrame;
  finder: StoreFinder;
}

/** List entry of a store with a button to select it. */
export const StoreRow = observer(function StoreRow({ store, frame, finder }: StoreRowProps) {
  const { auth, config, mobileService } = useServices();

  const { isMobile } = mobileService;
  // Banners have two layouts. The tabulated one shows a single image and needs `enabled`. The
  // other one shows tags for this store and its associated stores, and depends on
  // `enableNonTabulatedView` alone.
  const { enabled: hasBanners, enableNonTabulatedView } = config.multipleBanners;
  // The home store is the one saved for the user and gets the label. It is independent of
  // `finder.currentStore`, which only sets `aria-current`, so the two can be different rows.
  const isHome = store.id === auth.getStore();
  const banner = store.store_banner?.key;
  // Is `false` on larger screens, which React renders as nothing.
  const hours = isMobile && todaysHours(store.store_hours);
  // `|| undefined` removes the attributes instead of writing "false", so a CSS selector on the
  // mere presence of `data-home` matches the home store only. The distance needs `preciseLocation`
  // as well: a distance of 5 is shown as "5 km" or "5 m" depending on the configuration, and not
  // at all without a precise location.
  return (
    <li
      className="store-row"
      data-home={isHome || undefined}
      aria-current={finder.currentStore?.id === store.id || undefined}
    >
      <div className="store-row-facts">
        {isHome && <small className="store-row-home">{texts.currentStore}</small>}
        {hasBanners && !enableNonTabulatedView && banner && <BannerImage bannerSlug={banner} />}
        <strong>{store.name}</strong>
        {isMobile ? (
          <>
            <span>{formatStreet(store.address)}</span>
            <span>{cityLine(store.address)}</span>
          </>
        ) : (
          <span>{fullAddress(store.address)}</span>
        )}
        <StorePhone number={store.phone_number} />
        {store.last_purchased && <span>{`${texts.lastOrderedOn} ${date(store.last_purchased, 'MMM Do, YYYY')}`}</span>}
        {store.distance && finder.preciseLocation && (
          <span>{`${store.distance} ${config.useKMForStoreSelectorUnits ? 'km' : 'm'}`}</span>
        )}
        {hours && (
          <span>
            {texts.todaysHours} <time>{hours}</time>
          </span>
        )}
        {enableNonTabulatedView && (
          <span>
            <BannerTags bannerKey={banner} hasPickup={store.has_pickup} hasDelivery={store.has_delivery} />
            {store.associated_stores?.map((other) => (
              <BannerTags
                key={other.id}
                bannerKey={other.store_banner.key}
                hasPickup={other.has_pickup}
                hasDelivery={other.has_delivery}
              />
            ))}
          </span>
        )}
      </div>
      <div className="store-row-actions">
        <StoreActions store={store} frame={frame} finder={finder} />
        {store.external_url && (
          <ButtonLink variant="link" size="small" href={absoluteUrl(store.external_url)} target="_blank" rel="noopener">
            {texts.storeDetails}
          </ButtonLink>
        )}
      </div>
    </li>
  );
});

const StoreActions = observer(function StoreActions({ store, frame, finder }: StoreRowProps) {
  const { config, shoppingContextService } = useServices();
  const { pickupInstoreUnavailable, select, shopAnotherWay, switchModes } = texts;
  // Both buttons below spread these same props.
  const analytics = useAnalyticsProps().click('store selector set home store button', 'click');
  // One pending selection blocks the buttons of all selectable rows, but only the picked row shows
  // progress. With store 7 picked, row 7 is loading and disabled, and row 8 is just disabled. The
  // comparison with `undefined` makes any defined id count as a selection.
  if (finder.isStoreSelectable(store))
    return (
      <Button
        loading={frame.pickedStore === store.id}
        disabled={frame.pickedStore !== undefined}
        aria-label={`${select} ${store.name}`}
        onClick={() => finder.selectStoreList(store)}
        {...analytics}
      >
        {select}
      </Button>
    );
  // Reached only for stores that can't be selected. The text is shown in every mode, but the
  // button that leads back to the choice of the shopping mode appears in pickup mode only. The
  // layout flag decides on the icon and on the button's wording.
  const isTabulated = !config.multipleBanners.enableNonTabulatedView;
  return (
    <>
      <small>
        {!isTabulated && <FontIcon className="icon-info" />} {pickupInstoreUnavailable}
      </small>
      {shoppingContextService.effectiveMode === 'pickup' && (
        <Button
          variant="outline"
          size="small"
          onClick={() => frame.setShoppingSelectorStage('shoppingContext')}
          {...analytics}
        >
          {isTabulated ? shopAnotherWay : switchModes}
        </Button>
      )}
    </>
  );
});
