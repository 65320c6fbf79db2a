/*
 * Combines the parts of the product results page: heading, department menu, filters and product
 * list. The router parameters drive `useSearchResults`, whose result goes to both the header and
 * the products, so the two describe the same reply. `searchCategories` decides between two modes:
 * with `null`, departments come from the facets and the brand list stays empty; otherwise both
 * come from the category hits. Phones get a toolbar with a department strip in place of the side
 * menu and the filter bar.
 */
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { sameId } from '../../../shared/records/common';
import type { SearchCategoryHit } from '../../../shared/records/suggestions';
import { type Services, useServices } from '../../../shell/services';
import { Filters } from '../../filters/classic/Filters';
import { FacetedFiltersBar } from '../../filters/faceted/FacetedFiltersBar';
import { FacetedSearchService } from '../../filters/faceted/facetedSearchService';
import { toList } from '../../filters/filterOptions';
import { openFilters } from '../../filters/openFilters';
import { useToggledFilter } from '../../filters/useToggledFilter';
import { PageHeader } from '../../nav/pageHeader/PageHeader';
import { allowedTags } from './allowedFilters';
import { SearchLayout, SearchTools } from './SearchLayout';
import { SearchMenu, SearchStrip } from './SearchMenu';
import { SearchProducts } from './SearchProducts';
import { hasStrategy, searchHeading } from './searchTexts';
import { texts } from './texts';
import { searchProvider, useSearchResults } from './useSearchResults';

interface SearchPageProps {
  /** `null` if facets are enabled. */
  searchCategories: SearchCategoryHit[] | null;
}

/** Product results of a search. */
export const SearchPage = observer(function SearchPage({ searchCategories }: SearchPageProps) {
  const services = useServices();
  const { catalogCategoriesService, eComLightService, mobileService, router, tagsService } = services;
  const facetedSearchService = services.get(FacetedSearchService);
  const { params } = router.globals;
  const { isMobile } = mobileService;
  const results = useSearchResults(params);
  const isFaceted = searchCategories === null;
  useToggledFilter();
  // Loads the facets for the parameters at this moment, and the categories that the department
  // list and the heading look up. Errors are swallowed here, so a failure in either leaves the
  // product results usable.
  useEffect(() => {
    const query = { ...router.globals.params, search_provider: searchProvider(services) };
    facetedSearchService.getAllFacets(query).catch(() => {});
    catalogCategoriesService.fetchCategories().catch(() => {});
  }, [catalogCategoriesService, facetedSearchService, router, services]);

  const tags = allowedTags(services, tagsService.filterDynamicTags(tagsService.filterBarTags));
  const facets = facetedSearchService.categorizedFacetsObject.categories?.items ?? [];
  const departments = catalogCategoriesService.selectRootCategories();
  // Facets can also contain subcategories, which would clutter the menu. If the facets have the
  // ids 5 and 51 and just 5 is a root category, 51 is dropped. Category hits are mapped to the
  // same shape, so the menu needs no second case for them.
  const categories = isFaceted
    ? facets.filter(({ id }) => departments.some((root) => sameId(root.id, id)))
    : searchCategories.map(({ category, count }) => ({ id: category.id, item_count: count }));
  const brands = getBrands(searchCategories ?? [], params.category_id);
  // `SearchLayout` receives `false` as its menu on phones and in `eComLight` mode.
  const hasMenu = !isMobile && !eComLightService.inEComLightMode;

  return (
    <SearchLayout menu={hasMenu && <SearchMenu categories={categories} isFaceted={isFaceted} />}>
      <SearchHeader {...results} isFaceted={isFaceted} />
      {isMobile ? (
        <SearchTools
          openFilters={() => void openFilters(services, { subset: 'search', isFaceted, showSort: true, tags, brands })}
        >
          {categories.length > 0 && <SearchStrip categories={categories} />}
        </SearchTools>
      ) : isFaceted ? (
        <FacetedFiltersBar tags={tags} showSort />
      ) : (
        <Filters tags={tags} showSort brands={brands} subset="search" />
      )}
      <SearchProducts {...results} />
    </SearchLayout>
  );
});

type Results = ReturnType<typeof useSearchResults>;

/** Shows the search term and the corrections by the server. */
const SearchHeader = observer(function SearchHeader(props: Results & { isFaceted: boolean }) {
  const { reply, placements, primary, secondary, failed, isFaceted } = props;
  const services = useServices();
  const { lang, mobileService, router, tagsService } = services;
  const { search_term, tags, brand_name, brand_names } = router.globals.params;
  const { isMobile } = mobileService;
  // A single `brand_name` takes precedence over the list in `brand_names`.
  const brands = toList(brand_name ?? brand_names);
  const initial = reply?.initial_search_term;
  // For a corrected term, the header gets a link that searches for the initial term again with
  // `allow_autocorrect` off, as the server would otherwise correct it once more. It also clears
  // the page, which belonged to the corrected results.
  const isSpellCorrected = hasStrategy(reply, 'SPELL_CORRECTION');
  // Placements count as primary results, so a search that finds nothing but placements isn't
  // announced as empty. The filters are spelled out in the heading just for classic filters on
  // wide screens; phones pass a flag instead. The loading state ends on failure too, even though
  // there is no reply then.
  return (
    <PageHeader
      label={searchHeading(services, {
        term: String(search_term ?? ''),
        reply,
        placementCount: placements.length,
        hasPrimaryResults: primary.length + placements.length > 0,
        hasSecondaryResults: secondary.length > 0,
        suffix: isFaceted || isMobile ? undefined : describeFilters(services),
        hasTail: isMobile && Boolean(toList(tags).length || brands.length),
      })}
      loading={!reply && !failed}
      previousPage
      selectedFilters={tagsService.getSelectedFilters(toList(tags), brands)}
      searchReformulationText={
        hasStrategy(reply, 'REFORMULATION')
          ? lang.templateAsString(texts.nothingFound, { searchResult: initial })
          : undefined
      }
      initialSearchTerm={initial}
      isSpellCorrected={isSpellCorrected}
      searchSpellCorrectionDisabledSref={
        isSpellCorrected
          ? { state: 'main.search', params: { allow_autocorrect: 'false', search_term: initial, page: null } }
          : undefined
      }
    />
  );
});

/** Describes the active filters for the heading: `and "Organic" in Dairy`. */
function describeFilters({ catalogCategoriesService, router, tagsService }: Services) {
  // Two tags share one pair of quotes: `Organic` and `Vegan` give `and "Organic, Vegan"`. A
  // category id that can't be resolved is left out.
  const { tags, brand_name, category_id } = router.globals.params;
  const names = toList(tags).map((tag) => tagsService.getName(tag));
  const category = category_id && catalogCategoriesService.categoryFromId(String(category_id));
  return [
    names.length > 0 && `and "${names.join(', ')}"`,
    brand_name && `and "${brand_name}"`,
    category && `in ${category.name}`,
  ]
    .filter(Boolean)
    .join(' ');
}

/** Returns the brands of the results in the selected category, or of all results. */
function getBrands(hits: SearchCategoryHit[], categoryId?: string) {
  // A category that isn't among the hits falls back to the brands of all hits. For example, `['B',
  // 'A']` and `['A']` merge to `['A', 'B']`. The brands of a chosen category keep the order they
  // came in.
  const chosen = hits.find(({ category }) => sameId(category.id, categoryId));
  return chosen?.brand_names ?? [...new Set(hits.flatMap(({ brand_names }) => brand_names))].sort();
}
