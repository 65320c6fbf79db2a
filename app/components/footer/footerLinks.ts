import type { ClientConfig } from '../../shell/config/config';
import { STATE_PATHS } from '../../shell/history';
import type { Services } from '../../shell/services';
import { texts } from '../../shell/texts';
import { fetchPart, getPartUrl } from '../content/site/siteApi';

export interface FooterLinkRecord {
  id?: string;
  text: string;
  href?: string;
  target?: string;
}

interface StateLinkRecord extends FooterLinkRecord {
  sref?: string;
  /** Shown only to registered shoppers. */
  loggedIn?: boolean;
}

type CustomLink = ClientConfig['customFooterPrimaryLinks'][number];

/** Inserts the retailer's custom links at their `index`. */
function insertCustomLinks<Link>(links: Link[], customLinks: readonly CustomLink[], make: (link: CustomLink) => Link) {
  for (const link of customLinks) links.splice(link.index, 0, make(link));
  return links;
}

/** Resolves states to URLs. Omits links whose state doesn't exist. */
function resolveLinks({ router }: Services, links: readonly StateLinkRecord[], prefix: string): FooterLinkRecord[] {
  return links.flatMap(({ sref, href, loggedIn: _, ...link }) => {
    const url = href || (sref && router.stateService.href(sref, {}, { inherit: false }));
    const id = sref && `${prefix}-${sref.replaceAll('.', '-')}`;
    return url ? [{ id, ...link, href: url }] : [];
  });
}

export function primaryLinks(services: Services) {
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
  insertCustomLinks(links, config.customFooterPrimaryLinks, ({ label, sref, loggedIn }) => ({
    text: label,
    sref,
    loggedIn,
  }));
  const isGuest = auth.user?.status === 'trial';
  return resolveLinks(
    services,
    links.filter(({ loggedIn }) => !(loggedIn && isGuest)),
    'footer-primary',
  );
}

export const secondaryLinks = (services: Services) =>
  resolveLinks(services, services.config.footerSecondaryLinks, 'footer-secondary');

// Links for `AppFooter`.

export const isFooterSyncEnabled = ({ enable, enableHeaderFooterSync }: ClientConfig['dotComModule']) =>
  enable && enableHeaderFooterSync;

const getPath = (sref?: string): string | undefined => (STATE_PATHS as Record<string, string>)[sref ?? ''];

interface PrimaryLinksInput {
  inEComLightMode: boolean;
  isLoggedIn: boolean;
  customPrimaryLinks: readonly CustomLink[];
  lang: Pick<typeof texts, 'orderHistory' | 'saveForLaterLists' | 'waysToShop' | 'weeklyAd'>;
  disableFooterLinksConfig: ClientConfig['disableFooterLinks'];
}

export function buildFooterPrimaryLinks(input: PrimaryLinksInput): FooterLinkRecord[] {
  const { inEComLightMode, isLoggedIn, customPrimaryLinks, lang, disableFooterLinksConfig: disabled } = input;
  const links = [
    {
      id: 'footer-primary-main-shop',
      href: '/shop',
      text: lang.waysToShop,
      isVisible: !disabled.waysToShop && !inEComLightMode,
    },
    {
      id: 'footer-primary-main-shop-flyer',
      href: '/shop/flyer',
      text: lang.weeklyAd,
      isVisible: !disabled.weeklyAd && !inEComLightMode,
    },
    {
      id: 'footer-primary-main-account-orderHistory',
      href: '/account/order-history',
      text: lang.orderHistory,
      isVisible: isLoggedIn,
    },
    { id: 'footer-primary-lists', href: '/account/lists', text: lang.saveForLaterLists, isVisible: isLoggedIn },
  ];
  insertCustomLinks(links, customPrimaryLinks, ({ index, label, loggedIn, sref }) => ({
    id: `footer-primary-custom-${index}`,
    href: getPath(sref) ?? '',
    text: label,
    isVisible: Boolean(getPath(sref)) && (!loggedIn || isLoggedIn),
  }));
  return links.filter(({ isVisible }) => isVisible).map(({ isVisible: _, ...link }) => link);
}

export const buildFooterSecondaryLinks = (links: ClientConfig['footerSecondaryLinks'] = []): FooterLinkRecord[] =>
  links.map(({ sref, ...link }) => ({
    ...link,
    id: `footerSecondaryLink-${link.text}`,
    href: link.href ?? getPath(sref) ?? '/',
  }));

export const buildFooterSocialLinks = (links: ClientConfig['footerSocialLinks'] = {}) =>
  Object.entries(links).map(([platform, href]) => ({
    platform,
    ariaLabel: platform,
    href,
    id: `footer-social-${platform}`,
    className: `icon-social-${platform}`,
    target: '_blank',
    analyticsClick: `footer ${platform} link`,
  }));

/** Fetches the footer of the retailer's web site. `url` is a folder or a file. */
export const fetchCmsFooter = (services: Services, url: string) =>
  fetchPart(services, getPartUrl(url, 'desktop-footer.html'));
