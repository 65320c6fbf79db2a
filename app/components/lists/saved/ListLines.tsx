/*
 * Renders the items of one saved list as a table with a body for each department, where a row can
 * be ticked, opened or given another quantity. The ticks live in the `selected` object that the
 * caller passes in, so the header checkbox, the rows and the caller share one selection. A row
 * doesn't change its item: it looks up the current list by `listId` and hands a changed copy to
 * the list service, or asks for the removal once the quantity reaches zero.
 */
import { observer } from 'mobx-react-lite';
import { useStackedRows } from '../../../shared/hooks/shopState';
import { useAnalyticsProps } from '../../../shared/hooks/useAnalyticsProps';
import { useIncrementalGroups } from '../../../shared/hooks/useIncrementalGroups';
import { Checkbox } from '../../../shared/kit/Checkbox';
import { plainText } from '../../../shared/markup/plainText';
import type { Id } from '../../../shared/records/common';
import type { ListItem } from '../../../shared/records/savedList';
import { useServices } from '../../../shell/services';
import { ItemButton } from '../../cart/controls/ItemButton';
import { ModifyQuantity } from '../../cart/controls/ModifyQuantity';
import { OutOfStock } from '../../cart/controls/OutOfStock';
import { useFocusOnRemoval } from '../../cart/controls/useFocusOnRemoval';
import { applyStep } from '../../cart/core/cartItems';
import { ChosenOptions } from '../../product/options/ChosenOptions';
import { ProductPrices } from '../../product/prices/ProductPrices';
import type { CatalogCategory } from '../../shop/categories/categoryTree';
import { groupByDepartment } from '../../shop/categories/groupByDepartment';
import './ListLines.css';
import { isAvailable } from './listItems';
import { getLineKey, type SelectedLines } from './selectedLines';
import { texts } from './texts';

interface LinesProps {
  listId: Id;
  /** The displayed items. */
  items: readonly ListItem[];
  categories: readonly CatalogCategory[];
  selected: SelectedLines;
}

/** Items of a saved list by department, each with a checkbox. */
export const ListLines = observer(function ListLines({ listId, items, categories, selected }: LinesProps) {
  // Decides between two looks of the same table. `|| undefined` leaves the data attribute out when
  // this is false; React would otherwise write the text "false", which a CSS selector for the mere
  // presence of the attribute matches.
  const isStacked = useStackedRows();
  const { orderedCategories, categorizedProducts } = groupByDepartment(items, categories);
  // A department without an entry in `categorizedProducts` becomes an empty group instead of
  // failing in `group.items.map`.
  const groups = useIncrementalGroups(
    orderedCategories.map((name) => ({ name, items: categorizedProducts[name] ?? [] })),
  );
  return (
    <table className="saved-lines" data-stacked={isStacked || undefined}>
      <thead>
        <tr>
          <th scope="col">
            <SelectAllCheckbox items={items} selected={selected} hideLabel={!isStacked} />
          </th>
          <th scope="col">{texts.itemName}</th>
          <th scope="col">{texts.currentPrice}</th>
          <th scope="col">{texts.quantity}</th>
        </tr>
      </thead>
      {groups.map((group) => (
        <tbody key={group.name}>
          <tr>
            <th scope="rowgroup" colSpan={4}>
              {group.name}
            </th>
          </tr>
          {group.items.map((item) => (
            <ListLine key={getLineKey(item)} {...{ item, listId, selected }} />
          ))}
        </tbody>
      ))}
    </table>
  );
});

/** Selects all available items. A separate component, because it renders again after each change of the selection. */
const SelectAllCheckbox = observer(function SelectAllCheckbox({
  items,
  selected,
  hideLabel,
}: Pick<LinesProps, 'items' | 'selected'> & { hideLabel: boolean }) {
  const { config } = useServices();
  const { click } = useAnalyticsProps();
  // Rows of unavailable items have a disabled checkbox, so they must not count here. With four
  // items of which one is unavailable, the box is checked as soon as the other three are selected;
  // with no available item it stays unchecked, although `every` is true for an empty array.
  const available = items.filter((item) => isAvailable(item, config));
  return (
    <Checkbox
      labelText={texts.selectAll}
      hideLabel={hideLabel}
      checked={available.length > 0 && available.every((item) => selected.has(item))}
      {...click('account list select all checkbox', 'click')}
      onChange={({ target }) => selected.select(target.checked ? available : [])}
    />
  );
});

interface LineProps extends Pick<LinesProps, 'listId' | 'selected'> {
  item: ListItem;
}

/** Gets `listId` instead of the list, so that a change re-renders only the changed line. */
const ListLine = observer(function ListLine({ item, listId, selected }: LineProps) {
  const services = useServices();
  const { config, productDetailsModal } = services;
  const { click } = useAnalyticsProps();
  const { quantity, store_product: product } = item;
  const isInStock = isAvailable(item, config);
  // Needed on the row itself, because the focused button vanishes together with it. After the
  // removal the focus goes on to another line instead of getting lost.
  const row = useFocusOnRemoval<HTMLTableRowElement>();

  // Passes the new total on, not the difference, and marks it as a step so that `mergeChanges` can
  // work out the difference again. A missing `isStep` counts as a step, because `toFixedQuantity`
  // drops the mark from merged items. If 5 was typed and is pending, "+" gives 6 with `isStep`
  // false, and 6 then replaces the quantity on the server.
  function changeBy(step: number) {
    // After a typed number that is still pending, the step changes this number.
    setQuantity(applyStep(step, quantity, product), item.isStep !== false);
  }

  // Typed numbers arrive without the second argument and so count as fixed quantities. The list is
  // looked up at the time of the call, because the row knows only its id; if the list is gone,
  // nothing happens.
  function setQuantity(next: number, isStep = false) {
    const list = services.list.find(listId);
    if (!list) return;
    // Zero removes the line instead of saving a quantity of 0. This clears the whole selection,
    // also the ticks of other lines.
    if (next <= 0) {
      selected.clear();
      return void services.list.removeItems([item], list);
    }
    // Compares objects, not product ids, because a list can have several lines of the same
    // product. The other items go into the new list unchanged.
    const changed = list.items.map((one) => (one === item ? { ...item, quantity: next, isStep } : one));
    void services.list.update({ ...list, items: changed });
  }

  return (
    <tr ref={row} className="saved-line" data-unavailable={!isInStock || undefined}>
      <td>
        <Checkbox
          labelText={`${texts.select} ${plainText(product.name)}`}
          hideLabel
          checked={selected.has(item)}
          disabled={!isInStock}
          {...click('account list item checkbox', 'click')}
          onChange={() => selected.toggle(item)}
        />
      </td>
      <td>
        <ItemButton
          item={item}
          disabled={product.status === false}
          onClick={() =>
            productDetailsModal.open(product.id, { location: config.analyticsSourceKeys.saveForLaterLists })
          }
        />
        {item.product_config && <ChosenOptions item={item} />}
        {!isInStock && <OutOfStock />}
      </td>
      <td>
        <ProductPrices product={product} unitPrice={item.unit_price} />
      </td>
      <td>
        <ModifyQuantity
          item={item}
          includeZero
          analyticsName="account list"
          incrementFn={() => changeBy(1)}
          decrementFn={() => changeBy(-1)}
          onUpdate={(next) => setQuantity(next)}
        />
      </td>
    </tr>
  );
});
