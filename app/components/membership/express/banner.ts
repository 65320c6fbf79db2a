import { reaction } from 'mobx';
import type { Placement } from '../../../shared/records/placement';
import type { Services } from '../../../shell/services';
import { Membership } from './membership';

/** The membership as a banner of the shop's header, where this shop has one there. */
export function buildExpressHeaderBanner({ express, get, lang }: Services): Placement | undefined {
  if (!express.isPlacementConfigEnabled('stickyHeader')) return undefined;
  const { enableRetailerTheme, mainPage, name, placements } = get(Membership).settings;
  const { memberText, trialText } = placements.stickyHeader;
  const text = express.getMembershipStatus() === 'TRIAL_ELIGIBLE' ? trialText : memberText;
  return {
    id: 'expressHeaderBanner',
    name: 'sticky_header',
    media: {
      cssClass: `tl-express-header tl-express-checkout-${enableRetailerTheme ? 'retailer' : 'trellisco'}`,
      type: 'text',
      alt_text: null,
      text: lang.interpolate(text, { express: name }),
    },
    target: { url: `/${mainPage.urlName}`, dismissOnClick: true },
  };
}

/** Its place among the banners. */
export const bannerInsertionIndex = ({ get }: Services) =>
  get(Membership).settings.placements.stickyHeader.bannerInsertionIndex;

/** Puts it among the banners that the header fetches. There is one of it, however often the shop is entered. */
export class ExpressHeaderBanner {
  constructor(services: Services) {
    const { rootScope } = services;
    rootScope.on('headerBanners:fetch', (banners) => {
      const banner = buildExpressHeaderBanner(services);
      if (banner) banners.splice(bannerInsertionIndex(services), 0, banner);
    });
    // Those of the page are there already, and whoever joins reads something else.
    reaction(
      () => buildExpressHeaderBanner(services)?.media?.text,
      () => rootScope.broadcast('headerBanners:outdated'),
      { fireImmediately: true },
    );
  }
}
