/*
 * Pairs banners and collections by index, so that row 0 holds the first of both, row 1 the second,
 * and so on. The rows follow `home`, which reveals further collections as they arrive.
 */
import { observer } from 'mobx-react-lite';
import { Fragment } from 'react';
import { useAnalyticsProps } from '../../../../shared/hooks/useAnalyticsProps';
import { SafeLink } from '../../../../shared/markup/SafeLink';
import type { Placement } from '../../../../shared/records/placement';
import { useServices } from '../../../../shell/services';
import { getPlacementUrl } from '../../placements/PlacementLink';
import { useImpression } from '../../placements/usePlacementImpression';
import { HomeCollection } from '../HomeCollections';
import type { HomeContent } from '../homeContent';
import { PlacementImage } from '../PlacementImage';

/** Alternates banners and collections, once both are fetched. */
export const MixedBanners = observer(function MixedBanners({ home }: { home: HomeContent }) {
  const { numHomepageBanners } = useServices().config;
  const { bannerContent: banners, collections, visibleCollections: placements } = home;
  // An empty list passes this check, so collections appear even if there are no banners, and the
  // reverse.
  if (!banners || !placements) return null;
  // The longer list sets the number of rows. With 3 banners, 5 placements and `numHomepageBanners`
  // 2, rows 0 and 1 have both, and rows 2 to 4 have just a collection. `visibleCollections` is a
  // prefix of the placements, so an index also fits `collections`, where `undefined` means still
  // pending.
  return Array.from({ length: Math.max(banners.length, placements.length) }, (_, index) => {
    const [banner, placement] = [banners[index], placements[index]];
    return (
      <Fragment key={index}>
        {banner && index < numHomepageBanners && <Banner placement={banner} index={index} />}
        {placement && (
          <HomeCollection
            placement={placement}
            index={index}
            collection={collections[index]}
            location="Mobile Homepage Collection"
            layout="mobile-row"
          />
        )}
      </Fragment>
    );
  });
});

/**
 * A component of its own because `useImpression` is a hook: it needs one call per banner, and
 * hooks can't be called in a loop whose length changes.
 */
const Banner = observer(function Banner({ placement, index }: { placement: Placement; index: number }) {
  const { canvas } = useServices();
  const { click } = useAnalyticsProps();
  useImpression(placement);
  return (
    <SafeLink
      className="home-banner"
      href={getPlacementUrl(placement)}
      {...click('mobile homepage banner', 'click', String(index))}
      onClick={() => canvas.logInteraction(placement)}
    >
      <PlacementImage placement={placement} />
    </SafeLink>
  );
});
