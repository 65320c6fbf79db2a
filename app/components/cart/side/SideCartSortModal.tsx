/*
 * Renders a dialog with one radio button per sort option and hands the shopper's pick to the
 * caller through its props. Picking another option calls `close` with the new sort, while the
 * button in the bar calls `dismiss` without one. The component keeps no state of its own: `sort`
 * decides which radio is checked.
 */
import { observer } from 'mobx-react-lite';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { Button } from '../../../shared/kit/Button';
import { Radio } from '../../../shared/kit/Checkbox';
import { DialogBar, DialogBody } from '../../../shared/kit/Dialog';
import type { DialogProps } from '../../../shared/modals/modals';
import type { ListSort } from '../core/listSorts';
import type { SortOptions } from './sideCartSortModalService';
import { texts } from './texts';

/** Asks how to group the lines of a list. Closes after a choice. */
export const SideCartSortModal = observer(function SideCartSortModal({
  sortOptions = [],
  sort,
  close,
  dismiss,
}: SortOptions & DialogProps<{ sort: ListSort }>) {
  const analytics = useAnalyticsProps();
  // With no options the bar is still rendered, so the dialog can be dismissed. Clicking the radio
  // that is already checked causes no change event, so the dialog stays open then.
  return (
    <div className="side-cart-sort-modal">
      <DialogBar className="kit-window-header">
        <Button
          variant="plain"
          round
          iconBefore="icon-close"
          aria-label={texts.close}
          {...analytics.click('filter modal close button', 'click')}
          onClick={() => dismiss()}
        />
      </DialogBar>
      {sortOptions.length > 0 && (
        <DialogBody>
          <fieldset className="kit-radio-group">
            <legend>{texts.sortBy}</legend>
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
        </DialogBody>
      )}
    </div>
  );
});
