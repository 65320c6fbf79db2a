/*
 * Declares the routes for the weekly ad, its collections and its categories. The
 * `flyerPreviewParams` resolve of the first route settles which ad is shown, and it does so partly
 * by setting state in the flyer preview service. The other helpers wait for that resolve and then
 * read the service, so the order matters: names, hidden links and PDF links depend on the preview
 * token. The child routes reuse the resolve of their parent state.
 */
import type { RawParams, Transition } from '@uirouter/react';
import type { ShopNavItem } from '../../../shared/records/shopTree';
import { withFallback } from '../../../shared/util/withFallback';
import { getResolved } from '../../../shell/page';
import { FlyerPreviewService, GA_FLYER_CLICK } from '../../content/flyer/flyerPreviewService';
import { FlyerCategoriesAndPdfsService, type FlyerPreviewParams } from '../categories/flyerCategoriesAndPdfsService';
import { findEntry, listPage, type ShopContext } from './shopState';
import { texts } from './texts';

/** States of the weekly ad, its collections and categories, including previews of future ads. */
export function flyerStates(context: ShopContext) {
  const { services, entries } = context;

  // Chooses the ad in order of priority: a timestamp from the URL wins and skips the fetch,
  // otherwise the preview token decides. The timestamp is set in the service even when it is
  // missing, so an earlier value isn't left in place unnoticed.
  async function flyerPreviewParams(transition: Transition): Promise<FlyerPreviewParams> {
    const flyerPreviewService = services.get(FlyerPreviewService);
    const { preview_timestamp, show_first_preview } = transition.params();
    flyerPreviewService.setPreviewTimestamp(preview_timestamp);
    if (preview_timestamp) return { preview_timestamp };
    const flyers = flyerPreviewService.fetchFlyerData();
    // Waits without a timeout only if the selected ad depends on the response.
    await (show_first_preview || services.config.showPreviewFlyerAsDefault ? flyers : withFallback(flyers, undefined));
    // Must come after the wait above and before the token is read below, or the returned params
    // would lack the first preview.
    if (show_first_preview) flyerPreviewService.setFirstAvailablePreviewToken();
    return { preview_token: flyerPreviewService.getPreviewToken() ?? undefined };
  }
  const previewParams = (transition: Transition) => getResolved<FlyerPreviewParams>(transition, 'flyerPreviewParams');

  // Evaluated on each call, because the token can change while the states stay declared. Callers
  // await `previewParams` first; before that the answer may belong to the previous ad.
  const isPreview = () => Boolean(services.get(FlyerPreviewService).getPreviewToken());
  const getWeeklyAdEntry = () => {
    const { weeklyAd, weeklyAdPreview } = texts;
    return { ...entries.weeklyAd, name: isPreview() ? weeklyAdPreview : weeklyAd };
  };
  // Keeps the timestamp in links only if there is one, so normal links get an empty object and not
  // an undefined param.
  const timestampParams = ({ preview_timestamp }: RawParams) => (preview_timestamp ? { preview_timestamp } : {});

  /** Category pages wait for the categories without a timeout, because they need their own entry. */
  async function getMenuEntries(transition: Transition, isCategory = false): Promise<ShopNavItem[]> {
    const { config, eComLightService } = services;
    const flyerCategoriesAndPdfsService = services.get(FlyerCategoriesAndPdfsService);
    // The two flags exclude each other: in eCom light mode only `hideWhenInEcomLight` counts, even
    // during a preview. Outside it, `hideWhenPreviewing` counts only while previewing.
    const isHidden = ({ hideWhenInEcomLight, hideWhenPreviewing }: ShopNavItem) =>
      eComLightService.inEComLightMode ? hideWhenInEcomLight : isPreview() && hideWhenPreviewing;
    const params = await previewParams(transition);
    const fetching = flyerCategoriesAndPdfsService.fetchFlyerCategories(params);
    // On a category page a failed fetch gives an empty list, which leaves just the configured
    // links.
    const categories = await (isCategory ? fetching.catch(() => []) : withFallback(fetching, []));
    // The links are filtered after the waits, when the preview token is settled. Configured links
    // come before the fetched categories.
    return [...config.shopCollections.flyer.filter((link) => !isHidden(link)), ...categories];
  }

  async function getPdfLink(transition: Transition): Promise<ShopNavItem['pageHeaderLink']> {
    const { preview_timestamp } = await previewParams(transition);
    const { config } = services;
    const flyerCategoriesAndPdfsService = services.get(FlyerCategoriesAndPdfsService);
    const flyerPreviewService = services.get(FlyerPreviewService);
    const { url, weeklyAdPath } = config.dotComModule;
    const label = texts.downloadPdf;
    const eventName = GA_FLYER_CLICK;
    // A configured path wins over the PDFs and needs no request. This link also has no `target`,
    // unlike the PDF link below.
    if (weeklyAdPath) return { label, href: `${url}${weeklyAdPath}`, eventName };
    const { current, previews } = await withFallback(
      flyerCategoriesAndPdfsService.fetchFlyerPdfHrefs(flyerPreviewService.getFlyerData(), preview_timestamp),
      { current: '', previews: [] },
    );
    // In a preview the index picks the PDF: with previews `['a', 'b']`, index 1 gives `'b'` and
    // index 4 gives an empty string.
    const href = isPreview() ? (previews[flyerPreviewService.getPreviewFlyerIndexBeingViewed()] ?? '') : current;
    return { label, href, target: '_blank', eventName };
  }

  return [
    {
      name: 'main.shop.flyer',
      data: { section: 'flyerhomepage' },
      ...listPage(context, 'main.shop.flyer', {
        flyerPreviewParams,
        src: async (transition) => ({ endpoint: ['flyer'], params: await previewParams(transition) }),
        async tree(transition) {
          // The menu and the PDF link don't depend on each other, so they load side by side. The
          // name is read afterwards, when both have waited for the preview params.
          const [children, pageHeaderLink] = await Promise.all([getMenuEntries(transition), getPdfLink(transition)]);
          const { name } = getWeeklyAdEntry();
          return {
            current: {
              name,
              state: 'main.shop.flyer',
              params: timestampParams(transition.params()),
              sort: false,
              pageHeaderLink,
            },
            parents: [entries.waysToShop],
            children,
            siblings: [],
          };
        },
      }),
    },
    {
      name: 'main.shop.flyer.collection',
      data: { section: 'flyer' },
      ...listPage(context, 'main.shop.flyer.collection', {
        src: async (transition) => ({
          endpoint: ['collections', transition.params().collection_id],
          params: await previewParams(transition),
        }),
        async tree(transition) {
          const { config } = services;
          const siblings = await getMenuEntries(transition);
          const { collection_id, ...params } = transition.params();
          // Searches only the configured links, not the fetched categories, since collections of
          // the ad come from the configuration.
          const { name } = findEntry(config.shopCollections.flyer, 'collection_id', transition, getWeeklyAdEntry());
          // The PDF link is fetched only for the `specials` collection and only if the setting is
          // on. Otherwise `false` is spread, which adds no field.
          const hasPdf = config.showFlyerPdfInSpecialsFlyerCollection && collection_id === 'specials';
          return {
            current: {
              name,
              state: 'main.shop.flyer.collection',
              params: { collection_id, ...timestampParams(params) },
              ...(hasPdf && { pageHeaderLink: await getPdfLink(transition) }),
            },
            parents: [entries.waysToShop, getWeeklyAdEntry()],
            children: [],
            siblings,
          };
        },
      }),
    },
    {
      name: 'main.shop.flyer.category',
      data: { section: 'flyer' },
      ...listPage(context, 'main.shop.flyer.category', {
        src: async (transition) => ({
          endpoint: ['flyer', 'categories', transition.params().category_id],
          params: await previewParams(transition),
        }),
        async tree(transition) {
          // Passing `true` waits for the real categories, because the current entry is looked up
          // among them.
          const siblings = await getMenuEntries(transition, true);
          const { filterBarTags } = services.tagsService;
          return {
            current: { ...findEntry(siblings, 'category_id', transition, getWeeklyAdEntry()), tags: filterBarTags },
            parents: [entries.waysToShop, getWeeklyAdEntry()],
            children: [],
            siblings,
          };
        },
      }),
    },
  ];
}
