/*
 * Builds the link lists of the footers from the configuration and the session. `getPrimaryLinks`
 * collects built-in links, inserts the custom ones and filters by login; `getSecondaryLinks` takes
 * its list straight from the configuration. Both end in `resolveLinks`, which turns state names
 * into URLs and element ids.
 */
import type { Services } from '../../shell/services';
import { texts } from '../../shell/texts';

export interface FooterLinkRecord {
  id?: string;
  text: string;
  href: string;
  target?: string;
}

/**
 * A link before it is resolved: `text` is required again, while the address can come from `href`
 * or `sref`.
 */
interface StateLinkRecord extends Partial<FooterLinkRecord> {
  text: string;
  sref?: string;
  /** Shown only to registered shoppers. */
  loggedIn?: boolean;
}

/** Resolves states to URLs. Omits links whose state doesn't exist. */
function resolveLinks({ router }: Services, links: readonly StateLinkRecord[], prefix: string): FooterLinkRecord[] {
  // The default id applies if none is given: `main.shop` with the prefix `footer-primary` becomes
  // `footer-primary-main-shop`. A link with just an `href` gets no id.
  return links.flatMap(({ sref, href, id = sref && `${prefix}-${sref.replaceAll('.', '-')}`, text, target }) => {
    // An explicit `href` wins over the state. `inherit: false` keeps parameters of the current
    // page out of the URL.
    const url = href || (sref && router.stateService.href(sref, {}, { inherit: false }));
    return url ? [{ id, text, href: url, target }] : [];
  });
}

/** `getCustomId` creates the element ids of custom links. By default, they contain the name of the state. */
export function getPrimaryLinks(services: Services, getCustomId?: (index: number) => string) {
  const { auth, config, eComLightService } = services;
  const { disableFooterLinks: disabled, disableSaveForLaterLists } = config;
  const { orderHistory, saveForLaterLists, waysToShop, weeklyAd } = texts;
  const { inEComLightMode } = eComLightService;
  const links: StateLinkRecord[] = [];
  if (!disabled.waysToShop && !inEComLightMode) links.push({ text: waysToShop, sref: 'main.shop' });
  if (!disabled.weeklyAd && !inEComLightMode) links.push({ text: weeklyAd, sref: 'main.shop.flyer' });
  if (!disabled.orderHistory) links.push({ text: orderHistory, sref: 'main.account.orderHistory', loggedIn: true });
  if (!disabled.saveForLaterLists && !disableSaveForLaterLists)
    links.push({ text: saveForLaterLists, sref: 'lists', loggedIn: true });
  // `index` counts positions before the login filter runs, and includes custom links inserted
  // earlier. Two links with index 0 therefore end up in reverse order, and an index past the end
  // appends.
  for (const { index, label: text, sref, loggedIn } of config.customFooterPrimaryLinks)
    links.splice(index, 0, { id: getCustomId?.(index), text, sref, loggedIn });
  return resolveLinks(
    services,
    links.filter(({ loggedIn }) => !loggedIn || auth.isRegisteredUser()),
    'footer-primary',
  );
}

export const getSecondaryLinks = (services: Services) =>
  resolveLinks(services, services.config.footerSecondaryLinks, 'footer-secondary');
