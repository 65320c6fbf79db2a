import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { usePageTitle } from '../../../shared/hooks/effects';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { Columns } from '../../shop/home/Columns';
import './SearchLayout.css';
import { texts } from './texts';

interface SearchLayoutProps {
  /** Document title. Defaults to the search term. */
  title?: string;
  menu?: ReactNode;
  children: ReactNode;
}

/** Layout of all search result pages. */
export const SearchLayout = observer(function SearchLayout({ title, menu, children }: SearchLayoutProps) {
  const { search_term } = useServices().router.globals.params;
  usePageTitle(title ?? `${texts.searchResults}: ${search_term ?? ''}`);
  return (
    <Columns view="search" menu={menu}>
      {children}
    </Columns>
  );
});

/** Toolbar above the results on phones: departments and the filter button. */
export const SearchTools = observer(({ children, openFilters }: { children: ReactNode; openFilters: () => void }) => (
  <div className="search-tools">
    {children}
    <Button
      variant="outline"
      round
      iconBefore="icon-filter"
      aria-label={`${texts.aria.openModal} - filter`}
      onClick={openFilters}
    />
  </div>
));
