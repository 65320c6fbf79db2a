/*
 * Loads the stores after mounting and lists them without a map, below the stage's error message. A
 * chosen store goes to `updateHomeStore` together with the frame, and `frame.pickedStore` tells
 * the list which entry is being saved.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { Skeleton } from '../../../shared/kit/Skeleton';
import { useServices } from '../../../shell/services';
import { HomeStoreList } from '../stores/HomeStoreList';
import { StageAlert } from './StageMessage';
import { updateHomeStore } from './saveChoice';
import type { StageProps } from './selectorFrame';
import type { StoreSearch } from './storeSearch';

/** Store selection without a map. */
export const StoreListView = observer(function StoreListView({ frame, search }: StageProps & { search: StoreSearch }) {
  const services = useServices();
  // `void` discards the promise, since an effect may return nothing but a cleanup function.
  useEffect(() => void search.listStores(), [search]);
  return (
    <section aria-busy={search.loading}>
      <StageAlert frame={frame} />
      {search.loading && <Skeleton height="16rem" />}
      {search.stores && (
        <HomeStoreList
          stores={search.stores}
          savingId={frame.pickedStore}
          updateHomeStore={(store) => void updateHomeStore(services, frame, store)}
        />
      )}
    </section>
  );
});
