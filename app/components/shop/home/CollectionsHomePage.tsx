/*
 * Fetches the shop collections and shows them as tiles. The header and the mobile menu stay in
 * place while the area below switches between failure, placeholder, tiles and an empty message.
 */
import { UIView } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { usePageTitle } from '../../../shared/hooks/effects';
import { useFetched } from '../../../shared/hooks/useFetched';
import { Skeleton } from '../../../shared/kit/Skeleton';
import type { ShopTree } from '../../../shared/records/shopTree';
import { useServices } from '../../../shell/services';
import { PageHeader } from '../../nav/pageHeader/PageHeader';
import { ListFailure } from '../content/ListFailure';
import { getBreadcrumbs } from './breadcrumbs';
import { PlacementTiles } from './PlacementTiles';
import { texts } from './texts';

/** Page with all collections. */
export const CollectionsHomePage = observer(function CollectionsHomePage({ tree }: { tree: ShopTree }) {
  const { placementsService } = useServices();
  // `placements` is undefined until the request succeeds, whereas an empty result is an array and
  // therefore truthy. That is why `!placements` means loading and the length is checked after it.
  // The failure comes first, since a failed first request also leaves no value and would otherwise
  // look like loading.
  const { value: placements, failure, retry } = useFetched('collections', () => placementsService.getShopCollections());
  usePageTitle(tree.current.name);
  return (
    <>
      <PageHeader label={texts.collections} breadcrumbs={getBreadcrumbs(tree)} />
      <UIView name="mobileMenu" />
      {failure ? (
        <ListFailure failure={failure} retry={retry} />
      ) : !placements ? (
        <Skeleton height="16rem" />
      ) : placements.length ? (
        <PlacementTiles
          placements={placements}
          location="Homepage Collection"
          clickCategory="catalog home collection"
        />
      ) : (
        <p>{texts.noItemsFound}</p>
      )}
    </>
  );
});
