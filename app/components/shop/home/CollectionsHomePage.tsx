import { UIView } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { usePageTitle } from '../../../shared/hooks/effects';
import type { Placement } from '../../../shared/records/placement';
import type { ShopTree } from '../../../shared/records/shopTree';
import { PageHeader } from '../../nav/pageHeader/PageHeader';
import { getBreadcrumbs } from './breadcrumbs';
import { PlacementTiles } from './PlacementTiles';
import { texts } from './texts';

interface CollectionsHomePageProps {
  tree: ShopTree;
  collectionsContent: Placement[];
}

/** Page with all collections. */
export const CollectionsHomePage = observer(function CollectionsHomePage({
  tree,
  collectionsContent,
}: CollectionsHomePageProps) {
  usePageTitle(tree.current.name);
  return (
    <>
      <PageHeader label={texts.collections} breadcrumbs={getBreadcrumbs(tree)} />
      <UIView name="mobileMenu" />
      {collectionsContent.length ? (
        <PlacementTiles
          placements={collectionsContent}
          location="Homepage Collection"
          clickCategory="catalog home collection"
        />
      ) : (
        <p>{texts.noItemsFound}</p>
      )}
    </>
  );
});
