/*
 * Draws a row of tabs from the shopper's current store and the stores associated with it, in the
 * order of the configured banners. A click loads the store actions on demand and hands the store
 * to `chooseStore`. The tabs hold no selection of their own: the selected one follows
 * `auth.user.store`, so it moves when that store changes.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { sameId } from '../../../shared/records/common';
import type { AssociatedStore, Store } from '../../../shared/records/store';
import type { StoreBanner } from '../../../shell/config/builtin/shopping';
import { loadActions } from '../../../shell/lazyLoading';
import { useServices } from '../../../shell/services';
import { texts } from './texts';

type TabStore = Store | AssociatedStore;

/** Tabs for the current store and its associated stores of other banners. */
export const AssociatedStoreTabs = observer(function AssociatedStoreTabs() {
  const { auth, config } = useServices();
  const { banners, enabled } = config.multipleBanners;
  const currentStore = auth.user?.store;
  if (!enabled || !currentStore?.associated_stores?.length) return null;
  return (
    <div className="app-header-stores" role="tablist" aria-label={texts.aria.stores}>
      {sortByBanner([currentStore, ...currentStore.associated_stores], banners).map((store) => (
        <AssociatedStoreTab key={store.id} store={store} selected={sameId(store.id, currentStore.id)} />
      ))}
    </div>
  );
});

const AssociatedStoreTab = observer(function AssociatedStoreTab({
  store,
  selected = false,
}: {
  store: TabStore;
  selected?: boolean;
}) {
  const services = useServices();
  const { config, rootScope } = services;
  const [isPending, setPending] = useState(false);
  const { key, name } = store.store_banner ?? {};

  async function choose() {
    // The selected tab does nothing, and further clicks are ignored while a change is in progress.
    if (selected || isPending) return;
    setPending(true);
    // If the code can't be loaded, `code` stays undefined, the call below is skipped and the tab
    // can be clicked again.
    const code = await loadActions(services).catch(() => undefined);
    await code?.chooseStore(services, store);
    setPending(false);
  }

  return (
    <button type="button" role="tab" aria-selected={selected} disabled={rootScope.modifyingOrder} onClick={choose}>
      {config.multipleBanners.banners.find(({ bannerSlug }) => bannerSlug === key)?.tagText || name}
    </button>
  );
});

/** Sorts by the order of the configured banners. Stores of other banners are last. */
export function sortByBanner<Item extends Pick<TabStore, 'store_banner'>>(
  stores: readonly Item[],
  banners: readonly StoreBanner[],
): Item[] {
  // With the banners oak and elm, oak ranks 0, elm 1, and both ash and a store without a banner
  // rank 2.
  const rank = ({ store_banner }: Item) => {
    const index = banners.findIndex(({ bannerSlug }) => bannerSlug === store_banner?.key);
    return index < 0 ? banners.length : index;
  };
  // Copied because `sort` reorders in place. Stores of equal rank keep their given order, so the
  // current store comes first among those of its banner.
  return [...stores].sort((one, other) => rank(one) - rank(other));
}
