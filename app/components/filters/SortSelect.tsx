/*
 * Renders the sort dropdown for a listing and passes the selected value to the parent. The current
 * sorting is read from the URL, with the listing's default as a fallback.
 */
import { observer } from 'mobx-react-lite';
import { Select } from '../../shared/kit/Select';
import type { Listing } from '../../shell/config/builtin/catalog';
import { useServices } from '../../shell/services';
import { defaultSort, sortOptionsFor } from './filterOptions';
import { texts } from './texts';

export const SORT_ID = 'sort-dropdown';

interface SortSelectProps {
  subset: Listing;
  onChange: (sort: string) => void;
}

export const SortSelect = observer(function SortSelect({ subset, onChange }: SortSelectProps) {
  const services = useServices();
  const { analytics, lang, router } = services;
  const options = sortOptionsFor(services, subset);
  const sort = router.globals.params.sort ?? defaultSort(services, subset);
  // A sort value from the URL may match none of the options. The name is then empty, and the
  // select starts with an empty value instead of the unknown one. The name is also part of the
  // label.
  const { name = '' } = options.find(({ value }) => value === sort) ?? {};
  return (
    <div className="faceted-sort-dropdown">
      <Select
        id={SORT_ID}
        size="small"
        label={lang.templateAsString(texts.aria.sortAndReload, { sort: texts.sort, name })}
        hideLabel
        placeholder={texts.sort}
        options={options.map(({ name, value }) => ({ label: name, value }))}
        defaultValue={name ? sort : ''}
        onClick={() => analytics.logEvent('sort dropdown', 'click')}
        onChange={({ target }) => onChange(target.value)}
      />
    </div>
  );
});
