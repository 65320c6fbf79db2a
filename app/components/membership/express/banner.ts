import { reaction } from 'mobx';
import type { Placement } from '../../../shared/records/placement';
import type { Services } from '../../../shell/services';
import { Membership } from './membership';

/** Returns the header banner, or `undefined` if the placement is disabled. */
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
      text: lang.templateAsString(text, { express: name }),
    },
    target: { url: `/${mainPage.urlName}`, dismissOnClick: true },
  };
}

export const bannerInsertionIndex = ({ get }: Services) =>
  get(Membership).settings.placements.stickyHeader.bannerInsertionIndex;

/** Adds the membership banner to the header banners. Created once per session. */
export class ExpressHeaderBanner {
  constructor(services: Services) {
    const { rootScope } = services;
    rootScope.on('headerBanners:fetch', (banners) => {
      const banner = buildExpressHeaderBanner(services);
      if (banner) banners.splice(bannerInsertionIndex(services), 0, banner);
    });
    // The header banners may already be loaded, and the text depends on the membership status.
    reaction(
      () => buildExpressHeaderBanner(services)?.media?.text,
      () => rootScope.broadcast('headerBanners:outdated'),
      { fireImmediately: true },
    );
  }
}
