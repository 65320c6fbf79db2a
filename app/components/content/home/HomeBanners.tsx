/*
 * Shows a row of up to `numHomepageBanners` linked images. `placements` has three states:
 * undefined means loading and gives placeholders, an empty array gives nothing, and a filled one
 * gives the links.
 */
import { observer } from 'mobx-react-lite';
import type { Placement } from '../../../shared/records/placement';
import { useServices } from '../../../shell/services';
import { PlacementLink } from '../placements/PlacementLink';
import { usePlacementImpression } from '../placements/usePlacementImpression';
import { ImagePlaceholder, PlacementImage } from './PlacementImage';

/** A row of image banners. */
export const HomeBanners = observer(function HomeBanners({
  placements,
  category,
}: {
  placements?: Placement[];
  category: string;
}) {
  const { numHomepageBanners } = useServices().config;
  // Stands before the early return, because hooks must run in the same order on each render.
  usePlacementImpression(placements, 'homepage');
  if (placements?.length === 0) return null;
  // The row is inert while it loads, so the placeholders take no focus or clicks. With 3
  // configured banners and 2 placements, 3 placeholders are replaced by 2 links.
  return (
    <ul className="home-banners" inert={!placements}>
      {placements
        ? placements.slice(0, numHomepageBanners).map((banner, index) => (
            <li key={banner.id ?? index}>
              <PlacementLink
                className="home-banner"
                placement={banner}
                location="Homepage Banner"
                position={index}
                clickAnalytics={{ category, label: String(index), value: banner.id }}
              >
                <PlacementImage placement={banner} />
              </PlacementLink>
            </li>
          ))
        : Array.from({ length: numHomepageBanners }, (_, index) => (
            <li key={index}>
              <ImagePlaceholder className="home-banner" />
            </li>
          ))}
    </ul>
  );
});
