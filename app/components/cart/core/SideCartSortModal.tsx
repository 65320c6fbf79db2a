/*
 * Renders a window with one radio button for each sort option it is given. The radio whose value
 * equals the current `sort` is checked. Choosing another one passes its value to `close`, while
 * the round button in the bar calls `dismiss` without a value. The component keeps no selection of
 * its own, so a choice leaves it only through `close`.
 */
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { Radio } from '../../../shared/kit/Checkbox';
import { WindowBar, WindowBody } from '../../../shared/kit/Window';
import type { WindowProps } from '../../../shared/modals/modals';
import { useServices } from '../../../shell/services';
import type { ListSort } from './listSorts';
import type { SortOptions } from './sideCartSortModalService';

/** Asks how the lines of a list are grouped. A choice closes the window. */
export function SideCartSortModal({
  sortOptions = [],
  sort,
  close,
  dismiss,
}: SortOptions & WindowProps<{ sort: ListSort }>) {
  const { lang } = useServices();
  const analytics = useAnalyticsProps();
  // Without options, which is also the default, the window consists of the bar and its close
  // button alone, so it can still be dismissed.
  return (
    <div className="side-cart-sort-modal">
      <WindowBar className="kit-window-header">
        <Button
          variant="plain"
          round
          iconBefore="icon-delete"
          aria-label={lang.aria.close}
          {...analytics.click('filter modal close button', 'click')}
          onClick={() => dismiss()}
        />
      </WindowBar>
      {sortOptions.length > 0 && (
        <WindowBody>
          <fieldset className="kit-radio-group">
            <legend>{lang.values.sortBy}</legend>
            {sortOptions.map(({ name, value }) => (
              <Radio
                key={value}
                id={`tag-${value}`}
                name="side-cart-sort"
                labelText={name}
                checked={value === sort}
                onChange={() => close({ sort: value })}
              />
            ))}
          </fieldset>
        </WindowBody>
      )}
    </div>
  );
}
