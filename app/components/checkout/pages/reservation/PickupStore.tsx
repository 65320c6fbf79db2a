/*
 * Shows the store of the current user with a map image, its address and a button that opens the
 * store selector. The store comes from `auth.user`, so a change of store there renders the section
 * again. `StoreAddress` is separate because the confirmation step shows the same lines without map
 * or button.
 */
import { observer } from 'mobx-react-lite';
import { cityLine } from '../../../../shared/filters/addresses';
import { telephone } from '../../../../shared/filters/text';
import { useAnalyticsProps } from '../../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../../shared/kit/Button';
import { Markup } from '../../../../shared/markup/Markup';
import type { Store } from '../../../../shared/records/store';
import { useServices } from '../../../../shell/services';
import { getMapResourceUrl } from '../../../context/stores/map/mapResourceUrl';
import { formatStreet } from '../../../context/stores/storeAddress';
import { texts } from './texts';

/** Address and phone number of a store. */
export const StoreAddress = ({ store: { address, phone_number } }: { store: Store }) => (
  <>
    <span>{formatStreet(address)}</span>
    <span>{cityLine(address)}</span>
    <span>{telephone(phone_number)}</span>
  </>
);

/** The selected store, with a static map. */
export const PickupStore = observer(function PickupStore({ isPickup }: { isPickup: boolean }) {
  const { auth, config, shoppingSelectorService } = useServices();
  const { click } = useAnalyticsProps();
  const { store } = auth.user ?? {};
  // Without a user or a selected store the whole section is left out, including the button for
  // changing the store.
  if (!store) return null;
  const { name, location } = store;
  const { latitude, longitude } = location;
  const { maps } = config.outsideHosts;
  // Longitude comes first, as the map URL expects: latitude 40.5 and longitude -74.2 give
  // "-74.2,40.5".
  const coordinates = `${longitude},${latitude}`;
  // The same coordinates place the pin and centre the map. The size at the end matches the `width`
  // and `height` of the image below, so change them together. The image is left out if no map host
  // is configured, or if a coordinate is missing, not numeric or zero.
  const imageUrl = `${maps}/styles/v1/mapbox/streets-v9/static/pin-s(${coordinates})/${coordinates},7/500x300`;
  return (
    <section className="reservation-store">
      {isPickup && <h2>{texts.pickupAt}:</h2>}
      {maps && Number(latitude) && Number(longitude) ? (
        <img src={getMapResourceUrl(imageUrl, maps, config.mapboxglAccessToken)} alt="" width="500" height="300" />
      ) : null}
      <address>
        <strong>{name}</strong>
        <StoreAddress store={store} />
      </address>
      {!config.forceStoreId && (
        <Button
          variant="link"
          aria-label={texts.changeStore}
          {...click('fulfillment address change store button', 'click')}
          onClick={() => void shoppingSelectorService.open('storeSelector').catch(() => {})}
        >
          {texts.change}
        </Button>
      )}
      <p>
        <Markup html={texts.changeStoreWarning} />
      </p>
    </section>
  );
});
