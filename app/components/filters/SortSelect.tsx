import { Select } from '../../shared/kit/Select';
import type { Listing } from '../../shell/config/builtin/first/catalogue';
import { useServices } from '../../shell/services';
import { defaultSort, sortOptionsFor } from './filterOptions';

export const SORT_ID = 'sort-dropdown';

interface SortSelectProps {
  subset: Listing;
  onChange: (sort: string) => void;
}

/** How the list is sorted. */
export function SortSelect({ subset, onChange }: SortSelectProps) {
  const services = useServices();
  const { analytics, lang, router } = services;
  const options = sortOptionsFor(services, subset);
  const sort = router.globals.params.sort ?? defaultSort(services, subset);
  const { name = '' } = options.find(({ value }) => value === sort) ?? {};
  return (
    <div className="faceted-sort-dropdown">
      <Select
        id={SORT_ID}
        size="small"
        label={lang.templateAsString(lang.aria.sortAndReload, { sort: lang.aria.sort, name })}
        hideLabel
        placeholder={lang.values.sort}
        options={options.map(({ name, value }) => ({ label: name, value }))}
        defaultValue={name ? sort : ''}
        onClick={() => analytics.logEvent('sort dropdown', 'click')}
        onChange={({ target }) => onChange(target.value)}
      />
    </div>
  );
}
