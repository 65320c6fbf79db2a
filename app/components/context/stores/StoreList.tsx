/*
 * Renders stores in one of two layouts, chosen by `config.multipleBanners.enabled`. With banners,
 * each row has its own button that applies the store at once. Without them, choosing takes two
 * steps: a radio button reports the store through `onStoreSelect`, and the phone number and apply
 * button appear only after the parent passes that store back as `selectedStore`.
 */
import { observer } from 'mobx-react-lite';
import { BannerImage } from '../../../shared/display/banners';
import { Button } from '../../../shared/kit/Button';
import { Radio } from '../../../shared/kit/Checkbox';
import type { Store } from '../../../shared/records/store';
import { useServices } from '../../../shell/services';
import { StorePhone } from './StorePhone';
import { fullAddress, shortAddress } from './storeAddress';
import './StoreList.css';
import { texts } from './texts';

interface StoreListProps {
  stores: readonly Store[];
  /**
   * Owned by the parent; the list keeps no selection of its own.
   */
  selectedStore?: Store;
  /**
   * Label of the apply button in the layout without banners; the other layout uses `texts.select`.
   */
  applyButtonText: string;
  /**
   * Called only by the radio buttons, so never in the banner layout.
   */
  onStoreSelect: (store: Store) => void;
  /** Called when the user confirms the selection. */
  onStoreApply: (store: Store) => void;
}

/** List of stores to select from. With several banners, each store shows its banner. */
export const StoreList = observer(function StoreList(props: StoreListProps) {
  const { stores, selectedStore, applyButtonText, onStoreSelect, onStoreApply } = props;
  const { config } = useServices();
  const hasBanners = config.multipleBanners.enabled;
  return (
    <ul className="kovra-store-list store-list">
      {stores.map((store) => {
        // Without a selected store this compares with `undefined`, so no row is marked.
        const isSelected = store.id === selectedStore?.id;
        return (
          <li key={store.id} id={`kovra-store-list-item-${store.id}`} data-selected={isSelected || undefined}>
            {hasBanners ? (
              <>
                {store.store_banner && <BannerImage bannerSlug={store.store_banner.key} />}
                <strong>{store.name}</strong>
                <span>{fullAddress(store.address)}</span>
              </>
            ) : (
              <>
                <Radio
                  name="storeListItem"
                  value={store.id}
                  labelText={store.name || shortAddress(store.address)}
                  checked={isSelected}
                  onChange={() => onStoreSelect(store)}
                />
                <span>{shortAddress(store.address)}</span>
              </>
            )}
            {(hasBanners || isSelected) && (
              <>
                <StorePhone number={store.phone_number} />
                <Button size="small" onClick={() => onStoreApply(store)}>
                  {hasBanners ? texts.select : applyButtonText}
                </Button>
              </>
            )}
          </li>
        );
      })}
    </ul>
  );
});
