/*
 * Shows placements as an ordered list of image links and reports their impressions and clicks.
 * Callers choose the names for click analytics, but impressions are reported as 'ways_to_shop' on
 * each page that uses the tiles.
 */
import type { Placement } from '../../../shared/records/placement';
import { PlacementImage } from '../../content/home/PlacementImage';
import { PlacementLink } from '../../content/placements/PlacementLink';
import { usePlacementImpression } from '../../content/placements/usePlacementImpression';
import './PlacementTiles.css';

interface PlacementTilesProps {
  placements: Placement[];
  /** Analytics location: "Catalog Home Banner". */
  location: string;
  /**
   * Analytics category of clicks; the label is the position of the tile, starting at 0.
   */
  clickCategory: string;
}

/** Image links to collections and other pages. */
export function PlacementTiles({ placements, location, clickCategory }: PlacementTilesProps) {
  // If a collection has a name, it appears as a caption and the image gets an empty `alt`, so that
  // screen readers don't read it twice. Otherwise `alt` is left undefined for `PlacementImage`.
  usePlacementImpression(placements, 'ways_to_shop');
  return (
    <ol className="placement-tiles">
      {placements.map((placement, position) => (
        <li key={placement.id ?? position}>
          <PlacementLink
            placement={placement}
            location={location}
            position={position}
            clickAnalytics={{ category: clickCategory, label: String(position) }}
          >
            <PlacementImage placement={placement} alt={placement.target?.collection?.name && ''} />
            {placement.target?.collection?.name && <span>{placement.target.collection.name}</span>}
          </PlacementLink>
        </li>
      ))}
    </ol>
  );
}
