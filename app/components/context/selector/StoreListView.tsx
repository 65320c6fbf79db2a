import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { Alert } from '../../../shared/kit/Alert';
import { Skeleton } from '../../../shared/kit/Skeleton';
import { useServices } from '../../../shell/services';
import { HomeStoreList } from '../stores/HomeStoreList';
import { StageMessage } from './StageMessage';
import { updateHomeStore } from './saveChoice';
import type { StageProps } from './selectorFrame';
import type { StoreSearch } from './storeSearch';

/** The stores without a map. */
export const StoreListView = observer(function StoreListView({ frame, search }: StageProps & { search: StoreSearch }) {
  const services = useServices();
  useEffect(() => void search.listStores(), [search]);
  return (
    <section aria-busy={search.loading}>
      {frame.isThereAnError() && (
        <Alert type="error" live>
          <StageMessage frame={frame} />
        </Alert>
      )}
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
