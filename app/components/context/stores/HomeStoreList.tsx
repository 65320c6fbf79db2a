/*
 * Renders the given stores as an ordered list and marks the one whose id equals `auth.getStore()`.
 * Clicking a row's button hands that store to `updateHomeStore`; the component keeps no state and
 * saves nothing itself. The parent reports a running save through `savingId`, which locks the
 * buttons until it is `undefined` again.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Badge } from '../../../shared/kit/Badge';
import { Button } from '../../../shared/kit/Button';
import type { Store } from '../../../shared/records/store';
import { useServices } from '../../../shell/services';
import './StoreList.css';
import { texts } from './texts';

interface HomeStoreListProps {
  stores: readonly Store[];
  /** Id of the store that is being saved. */
  savingId?: number;
  /**
   * Gets the whole store, not just its id.
   */
  updateHomeStore: (store: Store) => void;
}

/** Numbered list of stores with a button to select one. */
export const HomeStoreList = observer(function HomeStoreList(props: HomeStoreListProps) {
  // `savingId` is compared with `undefined` rather than tested for truthiness, so even an id of 0
  // would disable the buttons.
  const { stores, savingId, updateHomeStore } = props;
  const { auth, lang, mobileService } = useServices();
  const { delivery, myHomeStore, pickup, setAsHomeStore, storePhoneNumber } = texts;
  const analyticsProps = useAnalyticsProps();
  return (
    <ol className="store-list home-store-list">
      {stores.map((store) => {
        const { address1, address2, address3, city, province, postal_code } = store.address;
        // Strict comparison: an id of another type, such as '4' for 4, would mark no row.
        const isHome = store.id === auth.getStore();
        // Both conditions must hold, so outside mobile the pickup and delivery badges stay hidden
        // whatever the store offers.
        const offers = mobileService.isMobile && store.show_ecommerce;
        // Empty parts are dropped before rendering. Each line's text is also its React key, so the
        // lines of one address have to differ.
        const lines = [address1, address2, address3, `${city}, ${province}`, postal_code];
        return (
          <li key={store.id} data-selected={isHome || undefined}>
            <strong>{store.name}</strong>
            {lines.filter(Boolean).map((line) => (
              <span key={line}>{line}</span>
            ))}
            <span>{lang.templateAsString(storePhoneNumber, { number: store.phone_number })}</span>
            {offers && (
              <span>
                {store.show_pickup && <Badge color="highlight">{pickup}</Badge>}{' '}
                {store.show_delivery && <Badge color="highlight">{delivery}</Badge>}
              </span>
            )}
            <Button
              id={`shopping-selector-update-home-store-${store.id}-${isHome ? 'chosen' : 'not-chosen'}`}
              size="small"
              variant={isHome ? 'filled' : 'outline'}
              loading={savingId === store.id}
              disabled={savingId !== undefined}
              onClick={() => updateHomeStore(store)}
              {...analyticsProps.click('store selector set home store button', 'click')}
            >
              {isHome ? myHomeStore : setAsHomeStore}
            </Button>
          </li>
        );
      })}
    </ol>
  );
});
