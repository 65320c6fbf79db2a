import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import type { Placement } from '../../../shared/records/placement';
import { COLLECTION_DEFAULTS } from '../../../shell/bus/constants';
import { useServices } from '../../../shell/services';
import type { Collection } from '../collections/collectionsService';
import { ProductCollection, type ProductCollectionProps } from '../collections/ProductCollection';
import { usePlacementImpression } from '../placements/usePlacementImpression';
import type { HomeContent } from './homeContent';
import { useComingIntoView } from './useComingIntoView';

type Look = Pick<ProductCollectionProps, 'location' | 'layout'>;

/** The collections that the retailer puts on the page. */
export const HomeCollections = observer(function HomeCollections({ home, ...look }: Look & { home: HomeContent }) {
  const { collectionPlacements, collections } = home;
  usePlacementImpression(collectionPlacements, 'homepage');
  if (!collectionPlacements) return <ProductCollection collection={NOT_YET} {...look} />;
  return collectionPlacements.map((placement, index) => (
    <HomeCollection key={index} placement={placement} index={index} known={collections[index]} {...look} />
  ));
});

interface HomeCollectionProps extends Look {
  placement: Placement;
  index: number;
  known?: Collection;
}

/** Fetched at once, so that an empty one is gone before anybody scrolls there; drawn when it comes near. */
export function HomeCollection({ placement, index, known, ...look }: HomeCollectionProps) {
  const { collectionsService, placementsService } = useServices();
  const [collection, setCollection] = useState(known);
  const element = useRef<HTMLDivElement>(null);
  const isNear = useComingIntoView(element);
  const id = placement.target?.collection?.id;

  useEffect(() => {
    if (known) return;
    const fetching = id === undefined ? Promise.resolve({}) : collectionsService.getCollection(id, PRODUCT_LIMIT);
    fetching.then(setCollection);
  }, [collectionsService, id, known]);

  if (collection && !collection.items?.length) return null;
  const pressed = {
    onClickCapture: () => placementsService.logPromotedPlacement(placement, 'Homepage Collection', index),
  };
  return (
    <div ref={element} {...pressed}>
      <ProductCollection collection={(isNear && collection) || NOT_YET} {...look} />
    </div>
  );
}

const { PRODUCT_LIMIT } = COLLECTION_DEFAULTS;
const NOT_YET: Collection = {};
