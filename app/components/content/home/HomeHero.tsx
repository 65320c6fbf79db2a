/*
 * Shows the first of the given placements as a large link, a placeholder while `placements` is
 * undefined, and nothing for an empty array. The impression hook receives the whole array and runs
 * before the early returns, as hooks must. The image is marked as eager, which also raises its
 * fetch priority.
 */
import type { Placement } from '../../../shared/records/placement';
import { PlacementLink } from '../placements/PlacementLink';
import { usePlacementImpression } from '../placements/usePlacementImpression';
import { ImagePlaceholder, PlacementImage } from './PlacementImage';

/** The large image at the top of the page. */
export function HomeHero({ placements, category }: { placements?: Placement[]; category: string }) {
  usePlacementImpression(placements, 'homepage');
  if (!placements) return <ImagePlaceholder className="home-hero" />;
  const [hero] = placements;
  if (!hero) return null;
  return (
    <PlacementLink
      className="home-hero"
      placement={hero}
      location="Homepage Hero"
      clickAnalytics={{ category, value: hero.id }}
    >
      <PlacementImage placement={hero} eager />
    </PlacementLink>
  );
}
