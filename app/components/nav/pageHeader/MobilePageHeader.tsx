/*
 * Lays out the page header for phones, with a back button in place of the breadcrumb trail. The
 * breadcrumbs are still needed, since `BackButton` finds the parent page in them. Selected filters
 * are translated to display names and shown inside the heading on search pages, or in a paragraph
 * below it elsewhere.
 */
import { observer } from 'mobx-react-lite';
import { Button } from '../../../shared/kit/Button';
import { LoadingDots } from '../../../shared/kit/Loading';
import { sameId } from '../../../shared/records/common';
import { useServices } from '../../../shell/services';
import { FacetedSearchService } from '../../filters/faceted/facetedSearchService';
import type { PageHeaderLayoutProps, PageHeaderProps } from './PageHeader';
import { SearchCorrections } from './SearchCorrections';
import { SearchTabs } from './SearchTabs';
import { texts } from './texts';

export const MobilePageHeader = observer(function MobilePageHeader(props: PageHeaderLayoutProps) {
  const { background, hideMobileAnimation, isSearch, label, loading, selectedFilters } = props;
  const facetedSearchService = useServices().get(FacetedSearchService);
  // The names arrive as one string, so a filter name that itself contains ", " would be split in
  // two. Without selected filters the result stays undefined.
  const filters = selectedFilters
    ?.split(', ')
    .map((name) => facetedSearchService.getFacetDisplayName(name))
    .join(', ');
  return (
    <header
      className="page-header"
      data-search={isSearch || undefined}
      style={{ backgroundImage: background && `url(${JSON.stringify(background)})` }}
    >
      <BackButton {...props} />
      {isSearch && <SearchTabs />}
      <div className="page-header-title" data-animated={!hideMobileAnimation || undefined}>
        {label && (
          <h1>
            {label} {isSearch && filters}
          </h1>
        )}
        {loading && <LoadingDots />}
        {isSearch ? <SearchCorrections {...props} /> : filters && <p>{filters}</p>}
      </div>
    </header>
  );
});

const BackButton = observer(function BackButton({ breadcrumbs = [], previousPage }: PageHeaderProps) {
  const { eComLightService, router, utilService } = useServices();
  const { eComLightCategory, inEComLightMode } = eComLightService;
  // The last breadcrumb stands for the current page, so this is the category being shown, if there
  // is one.
  const category = breadcrumbs.at(-1)?.params?.category_id;
  // The home page of the catering shop has no parent page.
  if (inEComLightMode && category && sameId(category, eComLightCategory)) return null;

  function goBack() {
    if (previousPage) return utilService.goBack();
    // The second to last breadcrumb is the parent. With a single breadcrumb there is none, and the
    // fallback leads to the home page.
    const { state, params } = breadcrumbs.at(-2) ?? {};
    // `main.shop` counts as no page of its own, so its children go back to the home page too.
    const isPage = state && state !== 'main.shop';
    return router.stateService.go(isPage ? state : 'main.home', isPage ? { ...params, page: null } : undefined);
  }

  return (
    <Button variant="plain" round iconBefore="icon-back" aria-label={texts.aria.back} onClick={() => void goBack()} />
  );
});
