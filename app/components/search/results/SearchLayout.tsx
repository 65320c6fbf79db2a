import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { usePageTitle } from '../../../shared/hooks/effects';
import { Button } from '../../../shared/kit/Button';
import { useServices } from '../../../shell/services';
import { Columns } from '../../shop/home/Columns';
import './SearchLayout.css';
import { texts } from './texts';

interface SearchLayoutProps {
  /** Of the browser's window. Without it, the title tells what was searched for. */
  title?: string;
  menu?: ReactNode;
  children: ReactNode;
}

/** Every page of a search, with what it has found. */
export const SearchLayout = observer(function SearchLayout({ title, menu, children }: SearchLayoutProps) {
  const { search_term } = useServices().router.globals.params;
  usePageTitle(title ?? `${texts.searchResults}: ${search_term ?? ''}`);
  return (
    <Columns view="search" menu={menu}>
      {children}
    </Columns>
  );
});

/** On phones, over the results: their departments, and the way to the filters. */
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
