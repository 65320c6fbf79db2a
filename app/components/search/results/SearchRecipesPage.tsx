import { PageHeader } from '../../nav/pageHeader/PageHeader';

/** The recipes that a search has found. */
export function SearchRecipesPage() {
  return <PageHeader showSearchTabs />;
}
