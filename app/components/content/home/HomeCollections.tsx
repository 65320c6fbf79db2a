/*
 * Renders the product collections of the home page, one row for each visible placement. Placements
 * and loaded collections are joined by their index. A row starts with a heading at most and
 * receives its products when it is loaded and near the viewport, so distant rows cost little.
 */
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { useIsNearViewport } from '../../../shared/hooks/useIsNearViewport';
import type { Placement } from '../../../shared/records/placement';
import { useServices } from '../../../shell/services';
import type { Collection } from '../collections/collectionsService';
import { ProductCollection, type ProductCollectionProps } from '../collections/ProductCollection';
import { usePlacementImpression } from '../placements/usePlacementImpression';
import type { HomeContent } from './homeContent';

type CollectionAppearance = Pick<ProductCollectionProps, 'location' | 'layout'>;

export const HomeCollections = observer(function HomeCollections({
  home,
  ...collectionProps
}: CollectionAppearance & { home: HomeContent }) {
  const { collectionPlacements, collections, visibleCollections } = home;
  usePlacementImpression(collectionPlacements, 'homepage');
  // The placements aren't known yet, so one loading row stands for all of them.
  if (!visibleCollections) return <ProductCollection collection={LOADING_COLLECTION} {...collectionProps} />;
  // `collections[index]` must belong to `visibleCollections[index]`, so both arrays need the same
  // order. An entry may be undefined while its collection loads.
  return visibleCollections.map((placement, index) => (
    <HomeCollection
      key={index}
      placement={placement}
      index={index}
      collection={collections[index]}
      {...collectionProps}
    />
  ));
});

interface HomeCollectionProps extends CollectionAppearance {
  placement: Placement;
  index: number;
  collection?: Collection;
}

/** Renders placeholders until it is near the viewport. */
export const HomeCollection = observer(function HomeCollection({
  placement,
  index,
  collection,
  ...collectionProps
}: HomeCollectionProps) {
  const { placementsService } = useServices();
  const element = useRef<HTMLDivElement>(null);
  const isNear = useIsNearViewport(element);
  // A loaded collection without products removes the row, while one that is still undefined keeps
  // its placeholder. The check has to follow the hooks.
  if (collection && !collection.items?.length) return null;
  const { id, name } = collection ?? LOADING_COLLECTION;
  const clickProps = {
    // The capture phase logs the click before the handlers inside the row run, even if one of them
    // stops the propagation.
    onClickCapture: () => placementsService.logPromotedPlacement(placement, 'Homepage Collection', index),
  };
  // Until the row is near, only id and name are passed on, without items.
  return (
    <div ref={element} {...clickProps}>
      <ProductCollection collection={(isNear && collection) || { id, name }} {...collectionProps} />
    </div>
  );
});

const LOADING_COLLECTION: Collection = {};
