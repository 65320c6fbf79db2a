/*
 * Builds a shop page from a source and a tree entry: header, notices, filters and then a body. The
 * breadcrumbs are computed first, because the last one gives the label that the header shows and
 * `useShopList` receives. That hook returns the list or a failure, which together with
 * `src.endpoint` decide on the body. In the flyer sections, the preview token and the PDF links
 * are read once here and shared by the header and, on phones, the flyer preview.
 */
import { UIView } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { FeaturedHeader } from '../../../shared/display/FeaturedHeader';
import { PlaceholderImage } from '../../../shared/display/PlaceholderImage';
import { usePageTitle } from '../../../shared/hooks/effects';
import { Alert } from '../../../shared/kit/Alert';
import { ButtonLink } from '../../../shared/kit/Button';
import { Markup } from '../../../shared/markup/Markup';
import type { ShopNavItem, ShopTree } from '../../../shared/records/shopTree';
import { type Services, useServices } from '../../../shell/services';
import { FlyerPreview } from '../../content/flyer/FlyerPreview';
import { FlyerPreviewService, GA_FLYER_CLICK } from '../../content/flyer/flyerPreviewService';
import { RecipeCategories } from '../../content/recipes/RecipeCategories';
import { toList } from '../../filters/filterOptions';
import { useToggledFilter } from '../../filters/useToggledFilter';
import { PageHeader } from '../../nav/pageHeader/PageHeader';
import { FlyerCategoriesAndPdfsService } from '../categories/flyerCategoriesAndPdfsService';
import { getBreadcrumbs } from '../home/breadcrumbs';
import { Subcategories } from '../home/Subcategories';
import type { ShopSource } from '../states/shopSource';
import { ListFailure } from './ListFailure';
import { isInMenu } from './menuPosition';
import { ShopCells } from './ShopCells';
import { FilterBar, FilterButton } from './ShopFilters';
import { useShopList } from './useShopList';
import './ShopContentPage.css';
import { texts } from './texts';

interface ShopContentPageProps {
  /** Without an endpoint, the page shows the entries below it. */
  src?: ShopSource;
  tree: ShopTree;
}

/** Page with a product list or with the entries below it. */
export const ShopContentPage = observer(function ShopContentPage({ src = {}, tree }: ShopContentPageProps) {
  const services = useServices();
  const { mobileService, promoCodeService, router, tagsService } = services;
  const flyerPreviewService = services.get(FlyerPreviewService);
  // The defaults cover a route state without a name or data, so that the comparisons below simply
  // don't match.
  const { name = '', data = {} } = router.globals.current;
  const { tags, brand_name } = router.globals.params;
  const { isMobile } = mobileService;
  const { current } = tree;
  const section: string = data.section;
  const isFlyer = section === 'flyer' || section === 'flyerhomepage';

  // The saved recipes take their only parent from the route data instead of the tree, which leads
  // the breadcrumbs back to the recipes home.
  const parents: ShopNavItem[] = section === 'savedRecipes' ? [data.recipesHomeState] : tree.parents;
  const isNamedInMenu = isMobile && isInMenu(tree);
  // Drops the last breadcrumb if the phone menu already shows that name or if the entry has none.
  // For Shop, Fruit, Limes, an end of -1 leaves Shop, Fruit and the label becomes "Fruit"; an end
  // of `undefined` keeps all three and the label is "Limes".
  const breadcrumbs = getBreadcrumbs({ ...tree, parents }).slice(0, isNamedInMenu || !current.name ? -1 : undefined);
  const label = breadcrumbs.at(-1)?.label ?? current.name;
  const route = name === 'main.shop.collection' ? 'collection_banner' : 'catalog_placement';
  const { list, failed } = useShopList({ src, label, route });
  // The title uses the entry's own name rather than `label`, which may be the name of a parent on
  // phones.
  usePageTitle(current.name);
  useToggledFilter();

  // The token also selects the analytics location below: the section `flyer` is reported as "flyer
  // - Preview" with a token and as "flyer - Regular" without one.
  const previewToken = isFlyer ? flyerPreviewService.getPreviewToken() : undefined;
  const flyerData = isFlyer ? getFlyersWithPdfs(services) : undefined;
  const header = current.images?.header;

  // The order of the body's cases matters. A failure comes first, even if a list is present. With
  // an endpoint, the cells need a list, and until there is one the placeholder is shown. Without
  // an endpoint nothing is awaited, and the entries of the tree are rendered, as recipe categories
  // in the section `recipes` and as subcategories elsewhere.
  return (
    <>
      {list?.featured ? (
        <FeaturedHeader collection={list} />
      ) : (
        <PageHeader
          label={label}
          breadcrumbs={breadcrumbs}
          background={header ? header.medium : undefined}
          button={getHeaderButton(services, current)}
          link={current.pageHeaderLink}
          hideMobileAnimation={isNamedInMenu}
          flyerData={flyerData}
          previewToken={previewToken}
          selectedFilters={tagsService.getSelectedFilters(toList(tags), brand_name)}
        />
      )}
      {promoCodeService.successMessage && (
        <Alert
          type="info-positive"
          noticeClass="shop-notice"
          closeable
          onClose={() => promoCodeService.clearSuccessMessage()}
        >
          {promoCodeService.successMessage}
        </Alert>
      )}
      {isMobile ? (
        <>
          <PdfLink link={current.pageHeaderLink} />
          <FlyerPreview flyerData={flyerData} previewToken={previewToken} />
          <div className="shop-tools">
            <UIView name="mobileMenu" />
            <FilterButton src={src} current={current} />
          </div>
        </>
      ) : (
        <FilterBar src={src} current={current} />
      )}
      {name === 'main.shop.flyer' && <PreviewNotice />}
      {failed ? (
        <ListFailure {...failed} />
      ) : src.endpoint && list ? (
        <ShopCells
          list={list}
          tree={tree}
          breadcrumbs={breadcrumbs}
          route={route}
          analyticsFlyerLocation={isFlyer ? `${section} - ${previewToken ? 'Preview' : 'Regular'}` : undefined}
        />
      ) : src.endpoint ? (
        <PlaceholderImage type="productCell" />
      ) : section === 'recipes' ? (
        <RecipeCategories tree={tree} />
      ) : (
        <Subcategories tree={tree} />
      )}
    </>
  );
});

/** Returns the weekly ads with the URLs of their PDF files. */
function getFlyersWithPdfs({ get }: Services) {
  // PDF links of previews are matched by position, so both services have to keep the previews in
  // the same order. While `hrefs` is undefined, the weekly ads are returned with an undefined
  // `pdfHref`, and a missing current ad stays missing.
  const { current, previews } = get(FlyerPreviewService).getFlyerData();
  const hrefs = get(FlyerCategoriesAndPdfsService).pdfHrefs;
  return {
    current: current && { ...current, pdfHref: hrefs?.current },
    previews: previews.map((flyer, index) => ({ ...flyer, pdfHref: hrefs?.previews[index] })),
  };
}

function getHeaderButton({ config, promoCodeService, router }: Services, { pageHeaderButton }: ShopNavItem) {
  // On the coupons page, the promo code button replaces the entry's own header button if the
  // feature is enabled. Elsewhere the entry's button is kept, which may be undefined.
  if (router.globals.current.name !== 'main.shop.coupons' || !config.enablePromoCodes.coupons) return pageHeaderButton;
  return { label: texts.addAPromoCode, onclick: () => promoCodeService.open() };
}

/** Link to the PDF of the weekly ad on phones. */
const PdfLink = observer(function PdfLink({ link }: { link: ShopNavItem['pageHeaderLink'] }) {
  const { analytics } = useServices();
  if (!link?.href && !link?.sref) return null;
  // `as const` keeps literals such as `'outline'` from widening to `string`, so the object can be
  // spread into either form of the link.
  const buttonProps = {
    variant: 'outline',
    size: 'small',
    iconBefore: 'icon-download',
    children: link.label,
    onClick: () => analytics.logEvent(GA_FLYER_CLICK, 'click'),
  } as const;
  // An `href` wins over a route state if both are set. The fallback to an empty string only
  // satisfies the type checker: without an `href`, the check above guarantees an `sref`.
  return link.href ? (
    <ButtonLink {...buttonProps} href={link.href} target={link.target} />
  ) : (
    <ButtonLink {...buttonProps} to={link.sref ?? ''} />
  );
});

/** Tells the shopper that the page shows a preview of a future weekly ad. */
const PreviewNotice = observer(function PreviewNotice() {
  const { config, get, lang } = useServices();
  const flyerPreviewService = get(FlyerPreviewService);
  const startDate = flyerPreviewService.getPreviewTimestampDate();
  // A preview with a start date gets the notice that names the date, whether or not there is a
  // token. Without a date, the token alone decides if a notice is shown.
  if (startDate)
    return (
      <Alert noticeClass="shop-notice">
        {lang.templateAsString(texts.flyerPreviewNoticeFromDashboard, { startDate })}
      </Alert>
    );
  if (!flyerPreviewService.getPreviewToken()) return null;
  // The override text is rendered as markup, while the default notice is plain text made of two
  // sentences joined by a space.
  return (
    <Alert noticeClass="shop-notice">
      {config.overrideFlyerPreviewNotice ? (
        <Markup html={texts.flyerPreviewNoticeOverride} />
      ) : (
        `${texts.flyerPreviewNotice} ${texts.flyerPreviewMessage}`
      )}
    </Alert>
  );
});
