/*
 * Shows one page of recipes that match a search term, with filters, a heading and a pager. The URL
 * parameters drive it: `fetchRecipes` turns them into a request, `useFetchedList` holds the reply
 * or the failure, and `RecipeResults` renders the list. `logResults` takes the same parameters and
 * reports the reply to analytics. Tags and categories come in as props from the router state.
 */
import type { RawParams } from '@uirouter/react';
import { observer } from 'mobx-react-lite';
import { PlaceholderImage } from '../../../shared/display/PlaceholderImage';
import { ButtonLink } from '../../../shared/kit/Button';
import { type Id, sameId } from '../../../shared/records/common';
import type { ProductListPage } from '../../../shared/records/product';
import type { Recipe } from '../../../shared/records/recipe';
import type { PlacedTag } from '../../../shell/config/builtin/catalog';
import { type Services, useServices } from '../../../shell/services';
import type { RecipeCategoryEntry } from '../../content/recipes/recipeCategoriesService';
import { Filters } from '../../filters/classic/Filters';
import { openFacetedFilterDialog } from '../../filters/faceted/openFacetedFilterDialog';
import { getPage, hasFacets, toList } from '../../filters/filterOptions';
import { useToggledFilter } from '../../filters/useToggledFilter';
import { PageHeader } from '../../nav/pageHeader/PageHeader';
import { CellContainer } from '../../product/layout/CellContainer';
import { ContinueShopping, EmptyMessage } from '../../shop/content/EmptyMessage';
import { ListFailure } from '../../shop/content/ListFailure';
import { ListPager } from '../../shop/content/ListPager';
import { fetchPage } from '../../shop/content/shopListsApi';
import { useFetchedList } from '../../shop/content/useFetchedList';
import { SearchService } from '../service/searchService';
import { SearchLayout, SearchTools } from './SearchLayout';
import { SearchMenu, SearchStrip } from './SearchMenu';
import { searchHeading } from './searchTexts';
import { texts } from './texts';

type FoundRecipes = ProductListPage<Recipe> & { snrid?: string };

interface SearchRecipesPageProps {
  recipeTags: PlacedTag[];
  recipeCategories: RecipeCategoryEntry[];
  /** Categories with search results. */
  searchCategories: { id: Id; item_count?: number }[];
}

/** Recipe results of a search. */
export const SearchRecipesPage = observer(function SearchRecipesPage(props: SearchRecipesPageProps) {
  const { recipeTags, recipeCategories, searchCategories } = props;
  const services = useServices();
  const { mobileService, router, tagsService } = services;
  const { params } = router.globals;
  const { isMobile } = mobileService;
  // Until the request ends, `reply` and `failed` are both unset. The header below takes exactly
  // that as its loading state, so a failure must set `failed` to end it.
  const { list: reply, failed } = useFetchedList(
    () => fetchRecipes(services, params),
    (found) => logResults(services, found, params),
  );
  useToggledFilter();

  const term = String(params.search_term ?? '');
  // Holds strings, which is why the numeric or string `id` goes through `String` before `includes`
  // compares it below.
  const chosen = toList(params.category_id);
  // Keeps a category if it is a known recipe category and, once the URL names categories, is one
  // of those. With results in 3, 5 and 9, recipe categories 3 and 5, and 5 chosen, only 5 is left.
  // A missing count becomes 0.
  const categories = searchCategories
    .filter(({ id }) => recipeCategories.some((category) => sameId(category.id, id)))
    .filter(({ id }) => !chosen.length || chosen.includes(String(id)))
    .map(({ id, item_count = 0 }) => ({ id, item_count }));
  // With facets, the desktop menu gets an empty category list. The mobile strip gets the
  // categories either way.
  const isFaceted = hasFacets(services);

  return (
    <SearchLayout
      title={texts.searchResults}
      menu={
        !isMobile && (
          <SearchMenu searchContext="recipes" categories={isFaceted ? categories : []} isFaceted={isFaceted} />
        )
      }
    >
      <PageHeader
        label={searchHeading(services, {
          term,
          reply,
          placementCount: 0,
          hasPrimaryResults: Boolean(reply?.item_count),
          hasSecondaryResults: false,
          hasTail: false,
        })}
        loading={!reply && !failed}
        previousPage
        selectedFilters={tagsService.getSelectedFilters(toList(params.tags), [])}
      />
      {isMobile ? (
        <SearchTools
          openFilters={() =>
            openFacetedFilterDialog(services, { content: 'Recipes', tagOptions: recipeTags, showSort: false })
          }
        >
          {reply && reply.items.length > 0 && <SearchStrip searchContext="recipes" categories={categories} />}
        </SearchTools>
      ) : (
        <Filters tags={recipeTags} subset="search" />
      )}
      {failed ? (
        <ListFailure {...failed} />
      ) : (
        <RecipeResults reply={reply} term={term} hasTags={params.tags?.length > 0} />
      )}
    </SearchLayout>
  );
});

/**
 * The order of the checks matters: no reply yet shows a placeholder, an empty reply shows a
 * message, and only then can the list be rendered.
 */
const RecipeResults = observer(function RecipeResults({
  reply,
  term,
  hasTags,
}: {
  reply?: FoundRecipes;
  term: string;
  hasTags: boolean;
}) {
  const { lang } = useServices();
  if (!reply) return <PlaceholderImage type="productCell" />;
  // The message quotes at most the first 50 characters of the term. With tags set, the link clears
  // them together with `page`, because a page number counts within the filtered list. The category
  // stays chosen.
  if (!reply.items.length)
    return (
      <EmptyMessage>
        <p>{lang.templateAsString(texts.nothingFound, { searchResult: term.slice(0, 50) })}</p>
        {hasTags ? (
          <ButtonLink to="main.search.recipes" params={{ tags: null, page: null }}>
            {texts.tryWithoutFilters}
          </ButtonLink>
        ) : (
          <ContinueShopping />
        )}
      </EmptyMessage>
    );
  return (
    <>
      <CellContainer items={reply.items} flexGrid />
      <ListPager itemCount={reply.item_count} clickCategory="search pagination" />
    </>
  );
});

/**
 * The URL calls the category `category_id`, but the request needs `recipe_category_id`, hence the
 * renaming.
 */
function fetchRecipes(services: Services, params: RawParams) {
  const { search_term, tags, category_id: recipe_category_id } = params;
  const { productsPerPage: limit } = services.config;
  // Pages start at 1 and offsets at 0: with a limit of 20, page 3 gives (3 - 1) * 20 = 40.
  const query = { search_term, tags, recipe_category_id, limit, offset: (getPage(params) - 1) * limit };
  // `logResults` reports the id from the same service, which links the request to its event.
  const headers = { 'X-Snr-Id': services.get(SearchService).getSnrid() };
  return fetchPage<FoundRecipes>(services, ['recipes'], query, headers);
}

/**
 * `get` is taken out of the services and called on its own, so it must work without `this`. The
 * count in the event covers this page only, not `item_count`.
 */
function logResults({ analytics, get }: Services, { items, snrid }: FoundRecipes, params: RawParams) {
  analytics.logSegmentEvent('search.recipe_search_results', {
    snrid: get(SearchService).getSnrid(),
    search_value: params.search_term ?? '',
    search_results_count: items.length,
    search_results: analytics.getRecipeListAnalytics(items, snrid),
    search_results_page: getPage(params),
  });
}
