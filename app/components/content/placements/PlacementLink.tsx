/*
 * Renders a placement as a link, reports its impression and logs clicks on it. The address is
 * derived from the target's `type`, and the same address decides on a click whether the browser
 * follows the link or the video service opens a dialog. A link for a new window is left to the
 * browser, even if it leads to a video.
 */
import { observer } from 'mobx-react-lite';
import type { ComponentProps, MouseEvent } from 'react';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import type { ClickAnalytics } from '../../../shared/kit/AnalyticsLink';
import { SafeLink } from '../../../shared/markup/SafeLink';
import type { Placement } from '../../../shared/records/placement';
import { type Services, useServices } from '../../../shell/services';
import { useImpression } from './usePlacementImpression';

/** Returns the target URL of a placement, according to its `type`. */
export function getPlacementUrl({ target = {} }: Placement) {
  const { type = 'url', url, product, offer, collection } = target;
  // Only the entry for `type` counts, even if the target has other records: type "url" with a
  // product still gives `url`. A missing record or an unknown type gives undefined.
  const addresses: Record<string, string | undefined> = {
    url,
    product: product && `/product/${product.id}`,
    offer: offer && `/offers/${offer.id}`,
    collection: collection && `/shop/collections/${encodeURIComponent(collection.id)}`,
  };
  return addresses[type];
}

interface PlacementLinkProps extends Omit<ComponentProps<'a'>, 'href' | 'target'> {
  placement: Placement;
  /** For analytics, as in "Homepage Banner". */
  location: string;
  position?: number;
  clickAnalytics: ClickAnalytics;
}

/** Links to the target of a placement. Videos open in a dialog. */
export const PlacementLink = observer(function PlacementLink(props: PlacementLinkProps) {
  const { placement, location, position, clickAnalytics, onClick, ...link } = props;
  const services = useServices();
  const { placementsService, videoModalService } = services;
  const { click } = useAnalyticsProps();
  const { category, label, value } = clickAnalytics;
  const url = getPlacementUrl(placement);
  const isNewWindow = opensInNewWindow(placement, services);

  useImpression(placement);

  function handleClick(event: MouseEvent<HTMLAnchorElement>) {
    // Logged before anything else, so clicks on links without a URL count too.
    placementsService.logPromotedPlacement(placement, location, position);
    onClick?.(event);
    if (!url || isNewWindow || !videoModalService.isVideoURL(url)) return;
    // Stops the navigation. It also makes the click listener of `VideoModalService` skip this
    // event, which would otherwise open a second dialog.
    event.preventDefault();
    videoModalService.open(url);
  }

  return (
    <SafeLink
      {...link}
      href={url}
      target={isNewWindow ? '_blank' : undefined}
      {...click(category, 'click', label, value)}
      onClick={handleClick}
    />
  );
});

/**
 * The target can ask for a new tab itself. Otherwise the setting applies, and only to URLs that
 * aren't internal.
 */
function opensInNewWindow({ target }: Placement, { config, utilService }: Services) {
  return (
    target?.openIn === 'new_tab' || (config.openExternalLinksNewTab && !utilService.isLinkInternal(target?.url ?? ''))
  );
}
