import { PageHeader } from '../../nav/pageHeader/PageHeader';

/** Pages of the retailer's web site that a search has found. */
export function SearchPostsPage() {
  return <PageHeader showSearchTabs />;
}
