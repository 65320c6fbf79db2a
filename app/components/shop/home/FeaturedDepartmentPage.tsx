/*
 * Loads the collections listed in the placement of a department and renders each as its response
 * arrives. The ids determine the order on the page, and the state maps them to loaded collections,
 * so slow responses don't change the order.
 */
import { UIView } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { usePageTitle } from '../../../shared/hooks/effects';
import type { ShopTree } from '../../../shared/records/shopTree';
import { useServices } from '../../../shell/services';
import type { Collection } from '../../content/collections/collectionsService';
import { PREVIEW_SIZE } from '../../content/collections/collectionsService';
import { ProductCollection } from '../../content/collections/ProductCollection';
import { PageHeader } from '../../nav/pageHeader/PageHeader';
import { getBreadcrumbs } from './breadcrumbs';
import { texts } from './texts';

/** Page of a featured department, which consists of collections. */
export const FeaturedDepartmentPage = observer(function FeaturedDepartmentPage({ tree }: { tree: ShopTree }) {
  const { collectionsService } = useServices();
  const { name, placement } = tree.current;
  // Not each page has a placement with a list, so the code below treats a missing one as empty.
  const ids = placement?.target?.collection_list;
  // A missing key means that the collection is still loading, which differs from a loaded
  // collection without items.
  const [collections, setCollections] = useState<Record<string, Collection>>({});
  usePageTitle(name);

  useEffect(() => {
    // Requests run in parallel. The updater function merges each result into the latest state;
    // spreading `collections` from this render instead would drop results that arrived in the
    // meantime.
    for (const id of ids ?? [])
      collectionsService
        .getCollection(id, PREVIEW_SIZE, true)
        .then((collection) => setCollections((others) => ({ ...others, [id]: collection })));
  }, [collectionsService, ids]);

  // Shows placeholders for collections that are loading, and hides empty ones.
  const shown = (ids ?? []).filter((id) => !collections[id] || collections[id].items?.length);
  // With ids 1, 2 and 3, if 2 has loaded empty and 3 is pending, 1 and 3 are shown. The empty
  // message appears only if there are no ids or all collections turned out empty.
  return (
    <>
      <PageHeader label={name} breadcrumbs={getBreadcrumbs(tree)} />
      <UIView name="mobileMenu" />
      {shown.length ? (
        shown.map((id) => (
          <ProductCollection
            // Remounts the collection when its products are loaded.
            key={`${id} ${Boolean(collections[id])}`}
            collection={collections[id] ?? {}}
            location="Featured Department Collection"
            fullWidth
            padded
            enablePlacements
          />
        ))
      ) : (
        <p>{texts.noItemsFound}</p>
      )}
    </>
  );
});
