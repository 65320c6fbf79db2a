/*
 * Renders one list item with a button for each category it is given and reports clicks through
 * `onCategoryClick`; the parent does the filtering. The categories carry only an id and a count,
 * so names are looked up in the recipe or the catalog categories, depending on `searchContext`.
 */
import { observer } from 'mobx-react-lite';
import { type Id, sameId } from '../../../shared/records/common';
import { useServices } from '../../../shell/services';
import { RecipeCategoriesService } from '../../content/recipes/recipeCategoriesService';
import type { FacetItem } from './facetedSearchService';

interface FacetedSearchCategoriesProps {
  searchContext?: 'recipes';
  categories?: readonly Pick<FacetItem, 'id' | 'item_count'>[];
  selectedCategory?: Id | null;
  onCategoryClick: (id?: Id) => void;
}

/** Categories with search results: a list in the side menu, tabs on phones. */
export const FacetedSearchCategories = observer(function FacetedSearchCategories(props: FacetedSearchCategoriesProps) {
  const { searchContext, categories = [], selectedCategory, onCategoryClick } = props;
  const { analytics, catalogCategoriesService, config, get, mobileService } = useServices();
  const recipeCategoriesService = get(RecipeCategoriesService);
  // The class names differ between tabs and side menu, for the item as well as for its chosen
  // state.
  const [className, chosenName] = mobileService.isMobile ? ['search-scroll-tab', 'current'] : ['child', 'active'];

  // Returns bare `li` elements, so the parent has to supply the surrounding list.
  return categories.map(({ id, item_count = 0 }) => {
    const isChosen = sameId(id, selectedCategory);
    // Recipe ids are looked up only among the recipe categories. Other ids try the catalog lookup
    // first and the root categories second.
    const category =
      searchContext === 'recipes'
        ? recipeCategoriesService.getCategoryFromId(id)
        : (catalogCategoriesService.categoryFromId(id ?? '') ??
          // Also has names if the categories of a new store could not be fetched.
          catalogCategoriesService.selectRootCategories().find((root) => sameId(root.id, id)));
    // A category that is not found, or has no name, still gets a button, with an empty name.
    const name = category && 'name' in category ? category.name : '';
    return (
      <li key={id} className={isChosen ? `${className} ${chosenName}` : className}>
        <button
          type="button"
          aria-current={isChosen || undefined}
          onClick={() => {
            analytics.logEvent(`search menu ${name} link`, 'click');
            onCategoryClick(id);
          }}
        >
          {name} {!config.enableTLSearch && <span className="facet-count">({item_count})</span>}
        </button>
      </li>
    );
  });
});
